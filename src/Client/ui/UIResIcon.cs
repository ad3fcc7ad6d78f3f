using Engine;

namespace Client;

/// <summary>The icon of a resource with its frame and count.</summary>
public class UIResIcon : Component
{
    public void SetResData(ResData? data) => Unfinished.Request();
    public void SetTip(int nType, ETipPosititon eShowType) => Unfinished.Request();
}
