using Engine;

namespace Client;

/// <summary>The list of saved formations.</summary>
public class UIChangePlan : Component;
