namespace TVG.Game;

/// <summary>The launch data of the package and what the server information adds to it.</summary>
public abstract class IGameData
{
    public string? EntranceUrl { get; set; }
    public string? ClientLogUrl { get; set; }
    public int BuildInVersion { get; set; }
    public bool ShowDownloadConfirmDialog { get; set; }
    public bool UpdateUab { get; set; }
    public bool DontShowLogo { get; set; }
    public bool BatchDownload { get; set; }
    public bool UseOBB { get; set; }
    public string? AssetBundleUrl { get; set; }
    public List<ELanguage> SupportedLanguages { get; set; } = [];
    public string? ServerStamp { get; set; }
    public string? ResourceRootUrl { get; set; }
    public string? ResourceRelativeUrl { get; set; }
    public string? AnnouncementUrl { get; set; }
    public string? AnnouncementContent { get; set; }
    public string? InstallationUrl { get; set; }
    public string? RuntimeEnvironment { get; set; }
    public bool MinorForceVersionUpdate { get; set; }

    public ELanguage GetCurrentLanguage(bool matchSystemLanguageFirst) => ELanguage.zh_CN;
    public bool SetCurrentLanguage(ELanguage locale) => false;
}
