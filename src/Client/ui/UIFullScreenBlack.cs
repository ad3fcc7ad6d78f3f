using Engine;

namespace Client;

/// <summary>The black frame around city scenes.</summary>
public class UIFullScreenBlack : Component
{
    public void ShowBase(bool bShow) => Unfinished.Request();
}
