using System.Globalization;
using System.Text.Json;
using Engine;

namespace TVG.Game;

/// <summary>What the client knows before it talks to any server, and what the boot adds to it.</summary>
public abstract class IGameData
{
    public readonly string CURRENT_LANG = "CURRENT_LOCALE";

    private static readonly Dictionary<string, ELanguage> LanguageMapping = new()
    {
        ["ChineseSimplified"] = ELanguage.zh_CN,
        ["ChineseTraditional"] = ELanguage.zh_TW,
        ["English"] = ELanguage.en,
        ["Thai"] = ELanguage.th,
        ["Japanese"] = ELanguage.ja,
        ["Korean"] = ELanguage.ko,
    };

    protected IGameData()
    {
        using var file = JsonDocument.Parse(
            ResourceMgr.SyncLoadTextFromResourcesFolder("LocalData", true) is { Length: > 0 } text ? text : "{}");
        var values = new LaunchValues(file.RootElement);
        EntranceUrl = values.Text("EntranceUrl");
        ClientLogUrl = values.Text("StatisticsUrl");
        GameVersion = new GameVersion(values.Text("GameVersion"));
        BuildInVersion = values.Number("SvnVersion");
        ShowDownloadConfirmDialog = values.Flag("ShowDownloadConfirmDialog");
        UpdateUab = values.Flag("UpdateUab");
        DontShowLogo = values.Flag("DontShowLogo");
        BatchDownload = values.Flag("BatchDownload");
        UseOBB = values.Flag("UseOBB");
        AssetBundleUrl = values.Text("AssetBundleUrl");
        SupportedLanguages = [.. values.Texts("Locales").Where(name => Enum.IsDefined(typeof(ELanguage), name))
            .Select(Enum.Parse<ELanguage>)];
        ReadOwn(values);
    }

    /// <summary>Values in place of the file's, for trying another edition.</summary>
    public static Dictionary<string, string> Overrides { get; } = [];

    public string? EntranceUrl { get; set; }
    public string? ClientLogUrl { get; set; }
    public GameVersion GameVersion { get; set; }
    public int BuildInVersion { get; set; }
    public bool ShowDownloadConfirmDialog { get; set; }
    public bool UpdateUab { get; set; }
    public bool DontShowLogo { get; set; }
    public bool BatchDownload { get; set; }
    public bool UseOBB { get; set; }
    public string? AssetBundleUrl { get; set; }
    public List<ELanguage> SupportedLanguages { get; set; }

    public GameVersion? ServerVersion { get; set; }

    /// <summary>Keeps caches on the way from answering with old lists.</summary>
    public string? ServerStamp { get; set; }
    public string? ResourceRootUrl { get; set; }
    public string? ResourceRelativeUrl { get; set; }
    public string? AnnouncementUrl { get; set; }
    public string? AnnouncementContent { get; set; }
    public string? InstallationUrl { get; set; }
    public string? RuntimeEnvironment { get; set; }
    public bool MinorForceVersionUpdate { get; set; }
    public string MajorVersionUrl => $"{ResourceRootUrl}/V.txt?v={ServerStamp}";

    public ELanguage GetCurrentLanguage(bool matchSystemLanguageFirst)
    {
        var language = ELanguage.zh_CN;
        if (Prefs.Has(CURRENT_LANG))
        {
            language = (ELanguage)Prefs.Int(CURRENT_LANG);
        }
        else
        {
            if (matchSystemLanguageFirst)
            {
                language = LanguageMapping.TryGetValue(Device.Language, out var mapped) ? mapped
                    : Device.Language == "Chinese" && SupportedLanguages.Contains(ELanguage.zh_TW) ? ELanguage.zh_TW
                    : ELanguage.zh_CN;
            }

            Prefs.Set(CURRENT_LANG, (int)language);
        }

        if (SupportedLanguages.Count > 0 && !SupportedLanguages.Contains(language))
        {
            language = SupportedLanguages[0];
            Prefs.Set(CURRENT_LANG, (int)language);
        }

        return language;
    }

    public bool SetCurrentLanguage(ELanguage locale)
    {
        if (!SupportedLanguages.Contains(locale))
        {
            Log.LogError($"set language failed, {locale} not found.");
            return false;
        }

        Prefs.Set(CURRENT_LANG, (int)locale);
        return true;
    }

    /// <summary>Takes the game's own keys from the same file.</summary>
    protected abstract void ReadOwn(LaunchValues values);

    /// <summary>The launch data file; numbers and flags may stand there as texts.</summary>
    protected readonly struct LaunchValues(JsonElement root)
    {
        public string? Text(string key) => Overrides.TryGetValue(key, out var other) ? other
            : Find(key) is { } value ? value.ToString()
            : null;

        public int Number(string key) => int.TryParse(Text(key), CultureInfo.InvariantCulture, out var number) ? number : 0;

        public bool Flag(string key) => bool.TryParse(Text(key), out var flag) && flag;

        public IEnumerable<string> Texts(string key) => Overrides.TryGetValue(key, out var other) ? other.Split('|')
            : Find(key) is { ValueKind: JsonValueKind.Array } list ? [.. list.EnumerateArray().Select(item => item.ToString())]
            : [];

        private JsonElement? Find(string key) =>
            root.TryGetProperty(key, out var value) && value.ValueKind != JsonValueKind.Null ? value : null;
    }
}
