using Engine;
using TVG;
using Widgets;

namespace Client;

/// <summary>Gives the widgets their fonts, shaders, sprites, pictures and sounds through the resource manager.</summary>
public sealed class WidgetSource : IWidgetAssets
{
    private const string SheetFolder = "UI/Atlas/";

    private static readonly string[] _spareFonts = ["Main", "Arabic", "Thai", "Korean"];
    private readonly Dictionary<string, SpriteSheet?> _sheets = [];

    public IReadOnlyList<Font> SpareFonts => [.. _spareFonts.Select(FindFont).OfType<Font>()];

    /// <summary>Called once the resource manager is up, and again when an update has brought other files.</summary>
    public static void Install()
    {
        WidgetAssets.Source = new WidgetSource();
        UILanguageSize.Language = $"{Game.Instance()!.Data!.GetCurrentLanguage(true)}";
    }

    public Font? FindFont(string name) => ResourceMgr.FindFont(name);

    public Shader? FindShader(string name) => ResourceMgr.FindShader(name);

    public SpriteSheet? FindSheet(string name)
    {
        if (!_sheets.TryGetValue(name, out var sheet))
        {
            var list = ResourceMgr.SyncLoadText(SheetFolder + name);
            var picture = ResourceMgr.SyncLoadTexture(SheetFolder + name, true);
            _sheets[name] = sheet = list.Length > 0 && picture is not null ? SpriteSheet.Read(name, list, picture) : null;
        }

        return sheet;
    }

    public Texture? FindPicture(string path) => ResourceMgr.SyncLoadTexture(path, true);

    public void PlaySound(string path) => AudioPlayer.Play(AUDIO_TYPE.AT_UI_WIDGET, path, false, 1, "");
}
