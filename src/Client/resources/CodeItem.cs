using System.Globalization;

namespace TVG;

/// <summary>One file of a list: the code list's entry, and the base of the bundle list's.</summary>
public class CodeItem
{
    /// <summary>Path of the file below the bundle folder.</summary>
    public string Name { get; set; } = "";

    /// <summary>MD5 digest, lower-case hexadecimal.</summary>
    public string Checksum { get; set; } = "";

    public long Size { get; set; }
    public int Version { get; set; }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Name}|{Checksum}|{Size}|{Version}");
}
