using Engine;

namespace Client;

/// <summary>Where a returning player enters a code.</summary>
public class UIPlayerReturnCDKey : Component;
