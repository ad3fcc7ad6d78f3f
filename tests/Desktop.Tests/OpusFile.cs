using System.Buffers.Binary;
using Concentus;
using Concentus.Enums;

namespace Desktop.Tests;

/// <summary>Writes a small Ogg Opus file. Short pages make packets span them.</summary>
internal static class OpusFile
{
    private const int Frame = 960;
    private const int PreSkip = 312;

    public static byte[] Write(float[] mono, int segmentsPerPage)
    {
        var encoder = OpusCodecFactory.CreateEncoder(48000, 1, OpusApplication.OPUS_APPLICATION_AUDIO);
        encoder.Bitrate = 256000;
        var head = new byte[19];
        "OpusHead"u8.CopyTo(head);
        (head[8], head[9]) = (1, 1);
        BinaryPrimitives.WriteUInt16LittleEndian(head.AsSpan(10), PreSkip);
        BinaryPrimitives.WriteUInt32LittleEndian(head.AsSpan(12), 48000);

        var file = new MemoryStream();
        Page(file, [(byte)head.Length], head, 0, false);
        Page(file, [16], [.. "OpusTags"u8, .. new byte[8]], 0, false);

        var segments = new List<(byte Length, byte[] Bytes, long Granule)>();
        var padded = new float[(mono.Length + PreSkip + Frame - 1) / Frame * Frame];
        mono.CopyTo(padded, 0);
        var packet = new byte[4000];
        for (int at = 0; at < padded.Length; at += Frame)
        {
            int size = encoder.Encode(padded.AsSpan(at, Frame), Frame, packet, packet.Length);
            for (int from = 0; from <= size; from += 255)
            {
                int length = Math.Min(255, size - from);
                bool ends = length < 255;
                segments.Add(((byte)length, packet[from..(from + length)],
                    ends ? Math.Min(at + Frame, mono.Length + PreSkip) : -1));
            }
        }

        bool continued = false;
        foreach (var part in segments.Chunk(segmentsPerPage))
        {
            Page(file, [.. part.Select(s => s.Length)], [.. part.SelectMany(s => s.Bytes)], part.Max(s => s.Granule), continued);
            continued = part[^1].Length == 255;
        }

        return file.ToArray();
    }

    private static void Page(Stream file, byte[] table, byte[] body, long granule, bool continued)
    {
        var header = new byte[27];
        "OggS"u8.CopyTo(header);
        header[5] = (byte)(continued ? 1 : 0);
        BinaryPrimitives.WriteInt64LittleEndian(header.AsSpan(6), granule);
        header[26] = (byte)table.Length;
        file.Write(header);
        file.Write(table);
        file.Write(body);
    }
}
