using Engine;

namespace Client;

/// <summary>The defence page of resource production.</summary>
public class UIResProduceDefend : Component;
