using System.IO.Compression;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>
/// Writes asset packs. The same assets give the same bytes, in whatever order they are added.
/// <para>The file, all numbers little-endian: "GPAK", int format (2), int number of entries; then for each entry, ordered by
/// name: text name, byte kind (<see cref="AssetKind"/>), byte 1 if Brotli-packed, int offset from the start of the file, int
/// stored length, int full length, uint CRC-32C of the stored bytes (started at 0, eight bytes at a time, then the rest one by
/// one). Then the entries' bytes. Names are lower-case paths with an extension; texts are UTF-8 after their length in seven-bit
/// groups. What an entry holds is written by <see cref="AssetCodec"/>.</para>
/// </summary>
public sealed class AssetPackWriter
{
    internal const uint Magic = 0x4B415047;
    internal const int Format = 2;
    private readonly SortedDictionary<string, (AssetKind Kind, byte[] Bytes)> _entries = new(StringComparer.Ordinal);

    /// <summary>The name is a path with an extension, such as "ui/bg/login_tex.png"; letter case doesn't matter.</summary>
    public void Add(string name, Asset asset)
    {
        var (kind, bytes) = AssetCodec.Write(asset);
        Add(name, kind, bytes);
    }

    /// <summary>What <see cref="AssetCodec.Write"/> gave earlier.</summary>
    public void Add(string name, AssetKind kind, byte[] bytes)
    {
        if (!_entries.TryAdd(name.ToLowerInvariant(), (kind, bytes)))
        {
            throw new ArgumentException($"\"{name}\" is in the pack already.");
        }
    }

    public void Save(string file)
    {
        var part = file + ".part";
        System.IO.File.WriteAllBytes(part, ToBytes());
        System.IO.File.Move(part, file, true);
    }

    public byte[] ToBytes()
    {
        var bodies = _entries.Select(e =>
            (e.Key, e.Value.Kind, Full: e.Value.Bytes.Length, Stored: Pack(e.Value.Kind, e.Value.Bytes))).ToArray();
        // The index has the same length whatever the offsets are.
        var index = WriteIndex(bodies, 0);
        var file = new MemoryStream();
        file.Write(WriteIndex(bodies, index.Length));
        foreach (var body in bodies)
        {
            file.Write(body.Stored);
        }
        return file.ToArray();
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal static uint Check(ReadOnlySpan<byte> bytes, uint sum = 0)
    {
        var words = MemoryMarshal.Cast<byte, ulong>(bytes);
        foreach (var word in words)
        {
            sum = BitOperations.Crc32C(sum, word);
        }
        foreach (var b in bytes[(words.Length * sizeof(ulong))..])
        {
            sum = BitOperations.Crc32C(sum, b);
        }
        return sum;
    }

    private static byte[] WriteIndex((string Name, AssetKind Kind, int Full, byte[] Stored)[] bodies, int offset)
    {
        var stream = new MemoryStream();
        using var to = new BinaryWriter(stream, Encoding.UTF8);
        to.Write(Magic);
        to.Write(Format);
        to.Write(bodies.Length);
        foreach (var (name, kind, full, stored) in bodies)
        {
            to.Write(name);
            to.Write((byte)kind);
            to.Write((byte)(stored.Length < full ? 1 : 0));
            to.Write(offset);
            to.Write(stored.Length);
            to.Write(full);
            to.Write(Check(stored));
            offset = checked(offset + stored.Length);
        }
        return stream.ToArray();
    }

    /// <summary>
    /// Pictures and sounds are small already; fonts are wanted whole when the game starts,
    /// and unpacking them would take most of that time.
    /// </summary>
    private static byte[] Pack(AssetKind kind, byte[] bytes)
    {
        if (kind is AssetKind.Texture or AssetKind.SoundClip or AssetKind.Font || bytes.Length < 256)
        {
            return bytes;
        }
        var packed = new byte[BrotliEncoder.GetMaxCompressedLength(bytes.Length)];
        return BrotliEncoder.TryCompress(bytes, packed, out var length, 6, 22) && length < bytes.Length * 9L / 10
            ? packed[..length]
            : bytes;
    }
}
