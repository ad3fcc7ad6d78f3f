using Engine;

namespace Client;

/// <summary>The detail panel of a card.</summary>
public class UICardDetail : Component;
