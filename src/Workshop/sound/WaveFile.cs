namespace Workshop;

/// <summary>A track as a plain WAV file, for listening.</summary>
public static class WaveFile
{
    public static byte[] Write(Track track)
    {
        const int BytesPerSample = 4;
        var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write("RIFF"u8);
        writer.Write(36 + (track.Length * BytesPerSample));
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)2);
        writer.Write(Track.Rate);
        writer.Write(Track.Rate * BytesPerSample);
        writer.Write((short)BytesPerSample);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(track.Length * BytesPerSample);
        for (var i = 0; i < track.Length; i++)
        {
            writer.Write((short)(track.Left[i] * short.MaxValue));
            writer.Write((short)(track.Right[i] * short.MaxValue));
        }

        return file.ToArray();
    }
}
