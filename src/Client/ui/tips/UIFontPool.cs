using Engine;
using Widgets;

namespace Client;

/// <summary>The fonts of the interface by name: those of its layout and those that are loaded by name.</summary>
public class UIFontPool : Component
{
    private static readonly Dictionary<string, Font> mapFont = [];
    private static readonly Dictionary<string, BitmapFont> mapUIFont = [];

    [Layout] public Font[] Fonts = [];
    [Layout(Optional = true)] public BitmapFont[] UIFonts = [];
    [Layout] public string[] RuntimeFontNames = [];
    [Layout] public string[] RuntimeUIFontNames = [];

    public static Font? GetFont(string name) => mapFont.GetValueOrDefault(name);

    public static BitmapFont? GetUIFont(string name) => mapUIFont.GetValueOrDefault(name);

    protected override void OnCreated()
    {
        mapFont.Clear();
        mapUIFont.Clear();
    }

    protected override void OnFirstFrame()
    {
        Array.ForEach(Fonts, font => mapFont[font.Name] = font);
        Array.ForEach(UIFonts, font => mapUIFont[font.Owner.Name] = font);
        foreach (var name in RuntimeFontNames)
        {
            if (TVG.ResourceMgr.FindFont(name) is { } font)
            {
                mapFont[name] = font;
            }
        }

        foreach (var path in RuntimeUIFontNames)
        {
            if (TVG.ResourceMgr.SyncLoadResource(path, true, false)?.Get<BitmapFont>() is { } font)
            {
                mapUIFont[path] = font;
            }
        }
    }
}
