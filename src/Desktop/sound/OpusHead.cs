using System.Buffers.Binary;

namespace Desktop;

/// <summary>What an Ogg Opus file tells without being decoded.</summary>
/// <param name="PreSkip">Frames that are decoded and dropped.</param>
/// <param name="Length">In frames.</param>
/// <param name="Opening">The first frames as plain 16-bit samples, which the game's own files carry behind their tags;
/// empty in others.</param>
internal sealed record OpusHead(int Channels, int PreSkip, float Gain, long Length, ReadOnlyMemory<byte> Opening)
{
    private const int LargestTags = 256;

    private static ReadOnlySpan<byte> OpeningMark => "Opening:"u8;

    /// <exception cref="InvalidDataException">This is no Ogg Opus file with one or two channels.</exception>
    public static OpusHead Read(OggPages pages)
    {
        var head = pages.Next() is { Length: >= 19 } first && first.Span.StartsWith("OpusHead"u8)
            ? first.Span
            : throw new InvalidDataException("This is no Opus sound.");
        int channels = head[9] is 1 or 2
            ? head[9]
            : throw new InvalidDataException($"Opus sounds need one or two channels, not {head[9]}.");
        int preSkip = BinaryPrimitives.ReadUInt16LittleEndian(head[10..]);
        float gain = MathF.Pow(10, BinaryPrimitives.ReadInt16LittleEndian(head[16..]) / (20f * 256));
        var tags = pages.Next() ?? default;
        int mark = tags.Span[..Math.Min(tags.Length, LargestTags)].IndexOf(OpeningMark);
        return new(channels, preSkip, gain, Math.Max(0, pages.LastGranule - preSkip),
            mark < 0 ? default : tags[(mark + OpeningMark.Length)..]);
    }
}
