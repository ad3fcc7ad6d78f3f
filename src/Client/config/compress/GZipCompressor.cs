using System.IO.Compression;

namespace Client;

/// <summary>Packs bytes in the gzip format.</summary>
public static class GZipCompressor
{
    public static byte[] Compress(byte[] input) => Compressor.Pack(input, output => new GZipStream(output, CompressionLevel.Optimal));

    public static byte[] Decompress(byte[] input) => Compressor.Unpack(input, from => new GZipStream(from, CompressionMode.Decompress));

    public static void CopyTo(Stream src, Stream dest) => Compressor.CopyTo(src, dest);
}
