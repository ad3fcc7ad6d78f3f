using System.Buffers.Binary;
using System.IO.Compression;

namespace Client;

/// <summary>Packs bytes in the gzip format.</summary>
public static class GZipCompressor
{
    /// <summary>The size of the header and the trailer, which even empty data have.</summary>
    private const int HeadAndTail = 18;

    public static byte[] Compress(byte[] input) =>
        Compressor.Pack(input, output => new GZipStream(output, CompressionLevel.Optimal));

    public static byte[] Decompress(byte[] input)
    {
        byte[] output = Compressor.Unpack(new MemoryStream(input), from => new GZipStream(from, CompressionMode.Decompress));

        // The unpacker takes cut-off data for complete; whole data end with their length.
        return input.Length >= HeadAndTail && BinaryPrimitives.ReadUInt32LittleEndian(input.AsSpan(input.Length - 4)) == output.Length
            ? output
            : throw new InvalidDataException("The packed data ends too early.");
    }

    public static void CopyTo(Stream src, Stream dest) => Compressor.CopyTo(src, dest);
}
