using Engine;

namespace Client;

/// <summary>A row of sprites, such as the digits of a number.</summary>
public class UIAtlasTypography : Component
{
    public void Show(List<string> kSpriteNameList, float offset, bool flatAtlas) => Unfinished.Request();
    public void SetColor(Color clr) => Unfinished.Request();
    public void SetGradientColor(Color top, Color bottom) => Unfinished.Request();
}
