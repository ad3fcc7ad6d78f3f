using System.Globalization;

namespace TVG;

/// <summary>A version of the form major.minor.build.</summary>
public class GameVersion
{
    public GameVersion(string? versionString) => SetVersionString(versionString);

    public int MajorVersion { get; set; }
    public int MinorVersion { get; set; }
    public int BuildVersion { get; set; }
    public string VersionString { get; set; } = "";
    public int VersionCode { get; set; }

    // The build number takes no part: builds of one minor version work together.
    public static bool operator >(GameVersion a, GameVersion b) =>
        (a.MajorVersion, a.MinorVersion).CompareTo((b.MajorVersion, b.MinorVersion)) > 0;

    public static bool operator <(GameVersion a, GameVersion b) => b > a;

    public void SetVersionString(string? versionString)
    {
        VersionString = string.IsNullOrEmpty(versionString) ? "0.0.0" : versionString;
        var parts = VersionString.Split('.');
        int Part(int index) =>
            index < parts.Length ? int.Parse(parts[index], NumberStyles.Integer, CultureInfo.InvariantCulture) : 0;

        MajorVersion = Part(0);
        MinorVersion = Part(1);
        BuildVersion = Part(2);
        VersionCode = unchecked((MajorVersion * 100000) + (MinorVersion * 1000) + BuildVersion);
    }

    public override string ToString() => VersionString;
}
