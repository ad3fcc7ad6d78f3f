using Engine;

namespace Client;

/// <summary>The small scene between two others.</summary>
public class ScenesTransitionLevel : Component;
