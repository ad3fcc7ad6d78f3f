/*
 * Holds one entry of the bundle list and converts it from and to a line of text. ParseLine fills
 * an item from five parts, or gives null when ListLine.Split does, and ToString writes the same
 * five fields back in the same order.
 */
using System.Globalization;

namespace TVG;

/// <summary>One bundle of the bundle list.</summary>
public class UabItem : CodeItem
{
    private const int Parts = 5;

    /// <summary>Given by the list's maker; the client only compares it.</summary>
    public uint CRC { get; set; }

    public static UabItem? ParseLine(string line) => ListLine.Split(line, Parts, "Uab") is { } parts
        ? new UabItem
        {
            Name = ListLine.FileName(parts[0]),
            CRC = ListLine.Unsigned(parts[1]),
            Checksum = parts[2],
            Size = ListLine.Long(parts[3]),
            Version = ListLine.Int(parts[4]),
        }
        : null;

    /// <summary>
    /// Overwrites this item in place, so references to it see the new values; a field added to the
    /// class has to be added here too.
    /// </summary>
    public void CopyFrom(UabItem from) =>
        (Name, Checksum, Size, Version, CRC) = (from.Name, from.Checksum, from.Size, from.Version, from.CRC);

    /// <summary>
    /// The order must stay that of the indexes in ParseLine, with CRC second; the invariant culture
    /// keeps the numbers alike on every machine.
    /// </summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Name}|{CRC}|{Checksum}|{Size}|{Version}");
}
