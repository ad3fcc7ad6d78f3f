using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>
/// Turns assets into bytes and back. Each starts with its name.
/// Assets that another one uses are written by their names and looked up when it is read.
/// </summary>
public static class AssetCodec
{
    private static readonly Dictionary<AssetKind, Codec> _all = new()
    {
        [AssetKind.Template] = Make<Template>(
            static (to, a) => TemplateCodec.Write(to,
                a.Node ?? throw new ArgumentException($"Template \"{a.Name}\" is made by code and can't be written.")),
            static (from, find) => new Template(TemplateCodec.Read(from), find)),
        [AssetKind.Texture] = Make<Texture>(WriteTexture, static (from, _) => ReadTexture(from)),
        [AssetKind.Material] = Make<Material>(MaterialCodec.Write, MaterialCodec.Read),
        [AssetKind.Shader] = Make<Shader>(MaterialCodec.WriteShader, static (from, _) => MaterialCodec.ReadShader(from)),
        [AssetKind.Font] = Make<Font>(static (to, a) => WriteArray(to, a.File.Span),
            static (from, _) => new Font(ReadBytes(from))),
        [AssetKind.PoseClip] = Make<PoseClip>(MotionCodec.Write, static (from, _) => MotionCodec.Read(from)),
        [AssetKind.SoundClip] = Make<SoundClip>(WriteSound, static (from, _) => ReadSound(from)),
        [AssetKind.MovieClip] = Make<MovieClip>(static (to, a) => to.Write(a.Length),
            static (from, _) => new MovieClip(from.ReadSingle())),
        [AssetKind.TextAsset] = Make<TextAsset>(static (to, a) => WriteBytes(to, a.Bytes),
            static (from, _) => new TextAsset(ReadBytes(from))),
        [AssetKind.Mesh] = Make<Mesh>(MeshCodec.Write, static (from, _) => MeshCodec.Read(from)),
        [AssetKind.BakedModel] = Make<BakedModel>(MeshCodec.WriteBaked, static (from, _) => MeshCodec.ReadBaked(from)),
        [AssetKind.StateMachine] = Make<StateMachine>(MotionCodec.WriteMachine, MotionCodec.ReadMachine),
    };

    private sealed record Codec(
        Type Type, Action<BinaryWriter, Asset> Write, Func<BinaryReader, Func<string, Type, Asset?>, Asset> Read);

    internal static Type TypeOf(AssetKind kind) => _all[kind].Type;

    internal static AssetKind KindOf(Type type)
    {
        foreach (var (kind, codec) in _all)
        {
            if (codec.Type == type)
            {
                return kind;
            }
        }
        throw new ArgumentException($"A pack can't hold a {type.Name}.");
    }

    /// <summary>May run on any thread.</summary>
    public static (AssetKind Kind, byte[] Bytes) Write(Asset asset)
    {
        var kind = KindOf(asset.GetType());
        var stream = new MemoryStream();
        using var to = new BinaryWriter(stream, Encoding.UTF8);
        to.Write(asset.Name);
        _all[kind].Write(to, asset);
        return (kind, stream.ToArray());
    }

    public static Asset Read(AssetKind kind, byte[] bytes, Func<string, Type, Asset?> find)
    {
        using var from = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
        var name = from.ReadString();
        var asset = _all[kind].Read(from, find);
        asset.Name = name;
        return asset;
    }

    /// <summary>A font or a sound whose file stays where it lies, at the end of the bytes.</summary>
    internal static Asset ReadInPlace(AssetKind kind, MappedBytes bytes)
    {
        using var from = new BinaryReader(bytes.Open(), Encoding.UTF8);
        var name = from.ReadString();
        var length = kind == AssetKind.SoundClip ? from.ReadSingle() : 0;
        var count = ReadCount(from, 1);
        var file = bytes.Memory.Slice((int)from.BaseStream.Position, count);
        return kind == AssetKind.SoundClip ? new SoundClip(file, length) { Name = name } : new Font(file) { Name = name };
    }

    internal static void WriteArray<T>(BinaryWriter to, ReadOnlySpan<T> values) where T : unmanaged
    {
        to.Write(values.Length);
        to.Write(MemoryMarshal.AsBytes(values));
    }

    internal static T[] ReadArray<T>(BinaryReader from) where T : unmanaged
    {
        var count = ReadCount(from, Marshal.SizeOf<T>());
        var values = GC.AllocateUninitializedArray<T>(count);
        from.BaseStream.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan()));
        return values;
    }

    internal static void WriteEach<T>(BinaryWriter to, IReadOnlyCollection<T> items, Action<BinaryWriter, T> write)
    {
        to.Write(items.Count);
        foreach (var item in items)
        {
            write(to, item);
        }
    }

    internal static T[] ReadEach<T>(BinaryReader from, Func<BinaryReader, T> read)
    {
        var items = new T[ReadCount(from, 1)];
        for (var i = 0; i < items.Length; i++)
        {
            items[i] = read(from);
        }
        return items;
    }

    private static int ReadCount(BinaryReader from, int size)
    {
        var count = from.ReadInt32();
        var left = from.BaseStream.Length - from.BaseStream.Position;
        return count >= 0 && (long)count * size <= left ? count : throw new InvalidDataException("it is cut short");
    }

    private static Codec Make<T>(Action<BinaryWriter, T> write, Func<BinaryReader, Func<string, Type, Asset?>, T> read)
        where T : Asset => new(typeof(T), (to, a) => write(to, (T)a), read);

    private static void WriteBytes(BinaryWriter to, byte[] bytes) => WriteArray<byte>(to, bytes);

    private static byte[] ReadBytes(BinaryReader from) => ReadArray<byte>(from);

    private static void WriteTexture(BinaryWriter to, Texture a)
    {
        to.Write(a.Width);
        to.Write(a.Height);
        to.Write(a.Density);
        to.Write(a.Repeat);
        to.Write(a.Smooth);
        WriteBytes(to, a.File ?? a.ToPng());
    }

    private static Texture ReadTexture(BinaryReader from)
    {
        var (width, height, density) = (from.ReadInt32(), from.ReadInt32(), from.ReadSingle());
        var (repeat, smooth) = (from.ReadBoolean(), from.ReadBoolean());
        return new Texture(ReadBytes(from), width, height) { Density = density, Repeat = repeat, Smooth = smooth };
    }

    private static void WriteSound(BinaryWriter to, SoundClip a)
    {
        to.Write(a.Length);
        WriteArray(to, a.File.Span);
    }

    private static SoundClip ReadSound(BinaryReader from)
    {
        var length = from.ReadSingle();
        return new SoundClip(ReadBytes(from), length);
    }
}
