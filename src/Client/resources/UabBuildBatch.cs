using System.Globalization;

namespace TVG;

/// <summary>One build: the bundles made from the assets below one path.</summary>
public class UabBuildBatch
{
    private const int Parts = 7;

    /// <summary>The names of the build's bundles begin with it and "_".</summary>
    public string Name { get; set; } = "";

    /// <summary>Beginning of the asset paths that the build holds.</summary>
    public string SourcePath { get; set; } = "";

    public uint UabCount { get; set; }
    public uint AssetType { get; set; }
    public uint DepTexUabCount { get; set; }
    public uint DepModelUabCount { get; set; }
    public uint PreLoad { get; set; }

    public static UabBuildBatch? Load(string line) => ListLine.Split(line, Parts, "Uab") is { } parts
        ? new UabBuildBatch
        {
            Name = ListLine.FileName(parts[0]),
            SourcePath = parts[1],
            UabCount = ListLine.Unsigned(parts[2]),
            DepTexUabCount = ListLine.Unsigned(parts[3]),
            DepModelUabCount = ListLine.Unsigned(parts[4]),
            AssetType = ListLine.Unsigned(parts[5]),
            PreLoad = ListLine.Unsigned(parts[6]),
        }
        : null;

    public static string Save(UabBuildBatch build) => string.Create(
        CultureInfo.InvariantCulture,
        $"{build.Name}|{build.SourcePath}|{build.UabCount}|{build.DepTexUabCount}|{build.DepModelUabCount}|{build.AssetType}|{build.PreLoad}");
}
