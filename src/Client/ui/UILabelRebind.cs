using Engine;

namespace Client;

/// <summary>Binds a label to a font by the font's name.</summary>
public class UILabelRebind : Component
{
    public string fontName = "";

    public void getFont() => Unfinished.Request();
}
