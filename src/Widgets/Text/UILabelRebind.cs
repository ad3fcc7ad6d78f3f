using Engine;

namespace Widgets;

public enum EUIFontType
{
    None = 0,
    TrueType = 1,
    Bitmap = 2,
}

/// <summary>Gives a label its font by name when the layout is opened.</summary>
public sealed class UILabelRebind : Component
{
    /// <summary>The label on the same object when left empty.</summary>
    [Layout(Optional = true)] public UILabel? label;

    [Layout] public EUIFontType fontType;
    [Layout] public string fontName = "";

    public void getFont()
    {
        if (fontType != EUIFontType.TrueType || label == null)
        {
            return;
        }

        if (WidgetAssets.Source.FindFont(fontName) is { } font)
        {
            label.Typeface = font;
        }
        else if (!Device.InEditor)
        {
            EngineLog.Error("Missing Font " + fontName);
        }
    }

    protected override void OnCreated()
    {
        label = label.OrNull() ?? Owner.Get<UILabel>();
        getFont();
    }
}
