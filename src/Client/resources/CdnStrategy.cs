namespace TVG;

/// <summary>Chooses the host that serves the resources.</summary>
public static class CdnStrategy
{
    public static void SetCdn(string[] cdnUrls) => Unfinished.Request();
    public static string GetCdn(bool forceDoRandom) => "";
    public static string SwitchCdn() => "";
}
