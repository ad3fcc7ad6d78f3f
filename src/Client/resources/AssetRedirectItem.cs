namespace TVG;

/// <summary>Where a redirected asset lies: its path there, and the bundle in the package.</summary>
public class AssetRedirectItem
{
    public string RedirectAssetPath { get; set; } = "";
    public string? BundleName { get; set; }
}
