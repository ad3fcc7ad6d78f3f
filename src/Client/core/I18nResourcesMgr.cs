using Engine;

namespace Client;

/// <summary>The region that the assets were packed for.</summary>
public static class I18nResourcesMgr
{
    private const string RegionFile = "/../../Resources/External/i18n.txt";

    public const string DefaultResDir = "zh_CN";

    private static readonly Dictionary<string, Font> _fontList = [];

    public static string CurrentRegion { get; private set; } = "";

    public static string? CurrentResDir { get; private set; }

    public static void Init()
    {
        string file = Device.DataFolder + RegionFile;
        if (!File.Exists(file))
        {
            (CurrentRegion, CurrentResDir) = ("_Dev", null);
            return;
        }

        string[] lines = File.ReadAllLines(file);
        if (lines.Length > 0)
        {
            CurrentRegion = lines[0];
            CurrentResDir = lines.ElementAtOrDefault(1) ?? CurrentResDir;
        }
    }

    public static bool GetFont(string name, out Font? font) => _fontList.TryGetValue(name, out font);

    /// <summary>Fonts come with the layouts, so that the list stays empty.</summary>
    public static void InitFonts()
    {
    }
}
