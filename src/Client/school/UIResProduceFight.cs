using Engine;

namespace Client;

/// <summary>The plunder page of resource production.</summary>
public class UIResProduceFight : Component;
