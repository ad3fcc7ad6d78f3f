using Engine;

namespace Client;

/// <summary>The common window frame with a title only.</summary>
public class UICommoneWindow2 : Component
{
    public delegate void OnCloseFunc();
    public delegate void OnHelpFunc();
}
