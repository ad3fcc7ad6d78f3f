using Engine;

namespace Client;

/// <summary>The card screen's page for stones.</summary>
public class UICardStone : Component;
