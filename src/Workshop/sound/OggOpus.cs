using System.Runtime.InteropServices;
using System.Text;
using Concentus;
using Concentus.Enums;

namespace Workshop;

/// <summary>Writes a track as an Ogg file with Opus sound.</summary>
public static class OggOpus
{
    private const int Channels = 2;
    private const int FrameSize = Track.Rate / 50;
    private const int FramesPerPage = 40;
    private const int LargestFrame = 4000;
    private const int Serial = 0x41525431;
    private const int First = 2;
    private const int Last = 4;

    // The encoder is late by as many samples as it looks ahead.
    private const int LookAhead = 312;

    /// <summary>
    /// Samples that a player decodes and drops. A loop fills them with its end,
    /// so the join is as smooth as any other place.
    /// </summary>
    private const int LeadIn = (4 * FrameSize) - LookAhead;

    /// <summary>
    /// How much of the start also stands as plain samples behind the tags:
    /// a player sounds it at once, while its decoder catches up.
    /// </summary>
    private const int OpeningLength = Track.Rate / 5;

    private static readonly uint[] Checks = [.. Enumerable.Range(0, 256).Select(Check)];

    public static byte[] Write(Track track, int bitRate)
    {
        var total = track.Length + LeadIn + LookAhead;
        var packets = Encode(track, bitRate, total);
        var file = new MemoryStream();
        var pages = 0;
        void Page(byte[][] packets, long samples, int flags) => file.Write(MakePage(packets, samples, flags, pages++));

        Page([Header()], 0, First);
        Page([Tags(Opening(packets, Math.Min(OpeningLength, track.Length)))], 0, 0);
        var written = 0;
        foreach (var page in packets.Chunk(FramesPerPage))
        {
            written += page.Length * FrameSize;
            Page(page, Math.Min(written, total), written >= total ? Last : 0);
        }

        return file.ToArray();
    }

    /// <summary>The seconds that a file of this writer plays.</summary>
    public static float LengthOf(byte[] file)
    {
        // The last page tells how many samples there are, with those that a player drops.
        var last = file.AsSpan().LastIndexOf("OggS"u8);
        return (BitConverter.ToInt64(file, last + 6) - LeadIn - LookAhead) / (float)Track.Rate;
    }

    private static List<byte[]> Encode(Track track, int bitRate, int total)
    {
        using var encoder = OpusCodecFactory.CreateEncoder(Track.Rate, Channels, OpusApplication.OPUS_APPLICATION_AUDIO);
        encoder.Bitrate = bitRate;
        encoder.Complexity = 5;
        var packets = new List<byte[]>();
        var input = new float[FrameSize * Channels];
        var output = new byte[LargestFrame];
        for (var at = 0; at < total; at += FrameSize)
        {
            Fill(track, at - LeadIn, input);
            packets.Add(output[..encoder.Encode(input, FrameSize, output, output.Length)]);
        }

        return packets;
    }

    /// <summary>
    /// Taken from the packets and not from the track, so that it joins what the player decodes without a click.
    /// </summary>
    private static short[] Opening(List<byte[]> packets, int length)
    {
        const int Skipped = LeadIn + LookAhead;
        using var decoder = OpusCodecFactory.CreateDecoder(Track.Rate, Channels);
        var samples = new short[(Skipped + length + FrameSize) * Channels];
        for (var at = 0; at < Skipped + length; at += FrameSize)
        {
            decoder.Decode(packets[at / FrameSize], samples.AsSpan(at * Channels), FrameSize);
        }

        return samples[(Skipped * Channels)..((Skipped + length) * Channels)];
    }

    private static void Fill(Track track, int from, float[] frame)
    {
        for (var i = 0; i < FrameSize; i++)
        {
            var at = from + i;
            var isInside = at >= 0 && at < track.Length;
            if (!isInside && track.IsLoop)
            {
                at = (at + track.Length) % track.Length;
                isInside = true;
            }

            frame[i * Channels] = isInside ? track.Left[at] : 0;
            frame[(i * Channels) + 1] = isInside ? track.Right[at] : 0;
        }
    }

    private static byte[] Header()
    {
        var header = new MemoryStream();
        using var writer = new BinaryWriter(header);
        writer.Write("OpusHead"u8);
        writer.Write((byte)1);
        writer.Write((byte)Channels);
        writer.Write((short)(LeadIn + LookAhead));
        writer.Write(Track.Rate);
        writer.Write((short)0);
        writer.Write((byte)0);
        return header.ToArray();
    }

    private static byte[] Tags(short[] opening)
    {
        var maker = "Workshop"u8;
        var tags = new MemoryStream();
        using var writer = new BinaryWriter(tags, Encoding.UTF8);
        writer.Write("OpusTags"u8);
        writer.Write(maker.Length);
        writer.Write(maker);
        writer.Write(0);
        writer.Write("Opening:"u8);
        writer.Write(MemoryMarshal.AsBytes(opening.AsSpan()));
        return tags.ToArray();
    }

    private static byte[] MakePage(byte[][] packets, long samples, int flags, int number)
    {
        const int CheckAt = 22;

        // A packet's length is written in bytes that add up, the last one below 255.
        var lengths = packets.SelectMany(packet =>
            Enumerable.Repeat(byte.MaxValue, packet.Length / 255).Append((byte)(packet.Length % 255))).ToArray();
        var page = new MemoryStream();
        using var writer = new BinaryWriter(page);
        writer.Write("OggS"u8);
        writer.Write((byte)0);
        writer.Write((byte)flags);
        writer.Write(samples);
        writer.Write(Serial);
        writer.Write(number);
        writer.Write(0);
        writer.Write((byte)lengths.Length);
        writer.Write(lengths);
        Array.ForEach(packets, writer.Write);
        var bytes = page.ToArray();
        BitConverter.TryWriteBytes(bytes.AsSpan(CheckAt),
            bytes.Aggregate(0u, (sum, value) => (sum << 8) ^ Checks[(sum >> 24) ^ value]));
        return bytes;
    }

    private static uint Check(int index)
    {
        const uint Polynomial = 0x04C11DB7;
        var value = (uint)index << 24;
        for (var bit = 0; bit < 8; bit++)
        {
            value = (value & 0x80000000) != 0 ? (value << 1) ^ Polynomial : value << 1;
        }

        return value;
    }
}
