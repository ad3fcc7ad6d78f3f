using Engine;

namespace Client;

/// <summary>The task page of resource production.</summary>
public class UIResProduceTask : Component;
