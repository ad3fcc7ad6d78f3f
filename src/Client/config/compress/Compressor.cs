using System.IO.Compression;

namespace Client;

/// <summary>Packs bytes as raw DEFLATE data.</summary>
public static class Compressor
{
    private const int Piece = 100;

    public static byte[] Compress(byte[] input) => Pack(input, output => new DeflateStream(output, CompressionLevel.Optimal));

    public static byte[] Decompress(byte[] input) => Unpack(input, from => new DeflateStream(from, CompressionMode.Decompress));

    public static void CopyTo(Stream src, Stream dest) => src.CopyTo(dest, Piece);

    internal static byte[] Pack(byte[] input, Func<Stream, Stream> format)
    {
        using MemoryStream output = new();
        using (Stream packer = format(output))
        {
            packer.Write(input);
        }

        return output.ToArray();
    }

    internal static byte[] Unpack(byte[] input, Func<Stream, Stream> format)
    {
        using MemoryStream output = new();
        using Stream unpacker = format(new MemoryStream(input));
        CopyTo(unpacker, output);
        return output.ToArray();
    }
}
