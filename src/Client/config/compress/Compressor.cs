using System.IO.Compression;

namespace Client;

/// <summary>Packs bytes as raw DEFLATE data.</summary>
public static class Compressor
{
    private const int Piece = 100;

    public static byte[] Compress(byte[] input) => Pack(input, output => new DeflateStream(output, CompressionLevel.Optimal));

    public static byte[] Decompress(byte[] input) =>
        Unpack(new WholeInput(input), from => new DeflateStream(from, CompressionMode.Decompress));

    public static void CopyTo(Stream src, Stream dest)
    {
        byte[] piece = new byte[Piece];
        while (src.Read(piece, 0, Piece) is > 0 and var read)
        {
            dest.Write(piece, 0, read);
        }
    }

    internal static byte[] Pack(byte[] input, Func<Stream, Stream> format)
    {
        using MemoryStream output = new();
        using (Stream packer = format(output))
        {
            packer.Write(input);
        }

        return output.ToArray();
    }

    internal static byte[] Unpack(Stream input, Func<Stream, Stream> format)
    {
        using MemoryStream output = new();
        using Stream unpacker = format(input);
        CopyTo(unpacker, output);
        return output.ToArray();
    }

    /// <summary>The unpacker takes cut-off data for complete, but asks for more.</summary>
    private sealed class WholeInput(byte[] bytes) : MemoryStream(bytes)
    {
        public override int Read(byte[] buffer, int offset, int count) =>
            base.Read(buffer, offset, count) is > 0 and var read
                ? read
                : throw new InvalidDataException("The packed data ends too early.");
    }
}
