using Engine;

namespace Client;

/// <summary>The developers' command console.</summary>
public class CommandHelper : Component
{
    public bool ShouldIgnoreOtherDebugInput() => false;
}
