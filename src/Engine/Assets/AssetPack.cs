using System.IO.Compression;
using System.Text;

namespace Engine;

/// <summary>
/// A file of assets, read one by one as they are asked for. An asset is named by its path, with or without extension,
/// or by the last part of its path alone; letter case doesn't matter. <see cref="AssetPackWriter"/> describes the format.
/// </summary>
public sealed class AssetPack
{
    private static readonly List<AssetPack> _open = [];
    private readonly FileStream _file;
    private readonly Dictionary<string, List<Entry>> _byName = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<Entry, Held> _loaded = [];
    private readonly Entry[] _entries;

    private AssetPack(FileStream file, Entry[] entries)
    {
        _file = file;
        _entries = entries;
        foreach (var entry in entries)
        {
            var plain = WithoutExtension(entry.Name);
            foreach (var name in new[] { entry.Name, plain, plain[(plain.LastIndexOf('/') + 1)..] }.Distinct())
            {
                (System.Runtime.InteropServices.CollectionsMarshal.GetValueRefOrAddDefault(_byName, name, out _) ??= []).Add(
                    entry);
            }
        }
    }

    /// <summary>
    /// The bytes of an asset in a file aren't those that were written. Raised with the file's path, on any thread,
    /// once for each such asset that is asked for.
    /// </summary>
    public static event Action<string>? FoundDamaged;

    private const int LargestAsset = 1 << 29;
    private const int CheckedAtOnce = 1 << 16;

    private sealed record Entry(string Name, AssetKind Kind, bool Packed, int Offset, int Stored, int Full, uint Check)
    {
        public void Expect(uint sum)
        {
            if (sum != Check)
            {
                throw new InvalidDataException("its bytes are damaged");
            }
        }
    }

    /// <summary>
    /// Assets that were asked for lately stay in memory, others only as long as something refers to them.
    /// Otherwise an evening of play would gather the whole game there.
    /// </summary>
    private sealed class Held(Asset asset)
    {
        private const float SecondsKept = 120;

        private readonly WeakReference<Asset> _asset = new(asset);
        private Asset? _kept = asset;
        private float _asked = FrameTime.RealNow;

        public Asset? Asset => _kept ?? (_asset.TryGetTarget(out var reached) ? reached : null);

        public Asset? Ask()
        {
            _asked = FrameTime.RealNow;
            return _kept = Asset;
        }

        public void Rest()
        {
            // Other code tells fonts and shaders apart by reference, and they don't weigh much.
            if (FrameTime.RealNow - _asked > SecondsKept && _kept is not (Font or Shader))
            {
                _kept = null;
            }
        }
    }

    /// <summary>Lower-case paths with extension.</summary>
    public string[] Names => Array.ConvertAll(_entries, static e => e.Name);

    /// <summary>
    /// Null when the file is missing or is no pack. <paramref name="inPackage"/> looks in <see cref="Device.PackageFolder"/>.
    /// One file may be opened several times.
    /// </summary>
    public static AssetPack? Open(string file, bool inPackage = false)
    {
        var path = inPackage ? Path.Combine(Device.PackageFolder, file) : file;
        if (!File.Exists(path))
        {
            return null;
        }
        FileStream? stream = null;
        try
        {
            stream = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);
            var pack = new AssetPack(stream, ReadIndex(stream));
            _open.Add(pack);
            return pack;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException or ArgumentException)
        {
            stream?.Dispose();
            EngineLog.Error($"Pack \"{path}\" can't be read: {e.Message}");
            TellDamage(path, e);
            return null;
        }
    }

    private static void TellDamage(string path, Exception why)
    {
        if (why is InvalidDataException)
        {
            FoundDamaged?.Invoke(path);
        }
    }

    public bool Contains(string name) => _byName.ContainsKey(name);

    /// <summary>Null when there is no such asset, or it is of another kind. The same asset comes each time.</summary>
    public T? Load<T>(string name) where T : Asset => (T?)Load(name, typeof(T));

    public T[] LoadAll<T>() where T : Asset =>
        [.. _entries.Where(static e => AssetCodec.TypeOf(e.Kind).IsAssignableTo(typeof(T))).Select(Load).OfType<T>()];

    /// <summary>Loaded assets stay, unless <paramref name="withLoaded"/> ends them too.</summary>
    public void Close(bool withLoaded)
    {
        _open.Remove(this);
        _file.Dispose();
        if (withLoaded)
        {
            foreach (var held in _loaded.Values)
            {
                held.Asset?.End();
            }
        }
        _loaded.Clear();
    }

    /// <summary>Lets go of assets that nobody has asked for in a while: from then on only their users keep them.</summary>
    internal static void Rest()
    {
        foreach (var pack in _open)
        {
            foreach (var held in pack._loaded.Values)
            {
                held.Rest();
            }
        }
    }

    /// <summary>Finds what no open pack holds, for example by opening the pack that does.</summary>
    public static Func<string, Type, Asset?>? Elsewhere { get; set; }

    /// <summary>Looks through all open packs, the latest first, then elsewhere, and then among the built-in assets.</summary>
    public static Asset? FindOpen(string name, Type kind)
    {
        for (var i = _open.Count - 1; i >= 0; i--)
        {
            if (_open[i].Load(name, kind) is { } found)
            {
                return found;
            }
        }
        return Elsewhere?.Invoke(name, kind) ?? BuiltIn.Load(name, kind);
    }

    public Asset? Load(string name, Type type)
    {
        if (!_byName.TryGetValue(name, out var named))
        {
            return null;
        }
        foreach (var entry in named)
        {
            if (AssetCodec.TypeOf(entry.Kind).IsAssignableTo(type))
            {
                return Load(entry);
            }
        }
        return null;
    }

    private Asset? Load(Entry entry)
    {
        if (_loaded.TryGetValue(entry, out var held) && held.Ask() is { } known && known != null)
        {
            return known;
        }
        try
        {
            var asset = entry is { Kind: AssetKind.Font or AssetKind.SoundClip, Packed: false } && MappedBytes.IsHarmless
                ? AssetCodec.ReadInPlace(entry.Kind, Map(entry))
                : AssetCodec.Read(entry.Kind, ReadBytes(entry), FindFor);
            _loaded[entry] = new Held(asset);
            return asset;
        }
        catch (Exception e) when (e is IOException or InvalidDataException or ObjectDisposedException or ArgumentException
            or OverflowException)
        {
            EngineLog.Error($"\"{entry.Name}\" in \"{_file.Name}\" can't be read: {e.Message}");
            TellDamage(_file.Name, e);
            return null;
        }
    }

    /// <summary>
    /// Finds what an asset of this pack names: in this pack first, unless it has closed.
    /// It may have, since a template asks only when it is first made.
    /// </summary>
    private Asset? FindFor(string name, Type type) =>
        _file.CanRead ? Load(name, type) ?? FindOpen(name, type) : FindOpen(name, type) ?? Load(name, type);

    /// <summary>
    /// Fonts are tens of megabytes, of which only a few glyphs are ever read;
    /// and the large array of a piece of music would set off the garbage collector.
    /// </summary>
    private MappedBytes Map(Entry entry)
    {
        // Checked piece by piece: through the map, all of it would come into memory.
        Span<byte> piece = stackalloc byte[CheckedAtOnce];
        var sum = 0u;
        _file.Position = entry.Offset;
        for (var left = entry.Stored; left > 0; left -= piece.Length)
        {
            var read = piece[..Math.Min(left, piece.Length)];
            _file.ReadExactly(read);
            sum = AssetPackWriter.Check(read, sum);
        }
        entry.Expect(sum);
        return new MappedBytes(_file, entry.Offset, entry.Stored);
    }

    private byte[] ReadBytes(Entry entry)
    {
        var stored = GC.AllocateUninitializedArray<byte>(entry.Stored);
        _file.Position = entry.Offset;
        _file.ReadExactly(stored);
        entry.Expect(AssetPackWriter.Check(stored));
        if (!entry.Packed)
        {
            return stored;
        }
        var full = new byte[entry.Full];
        return BrotliDecoder.TryDecompress(stored, full, out var length) && length == full.Length
            ? full
            : throw new InvalidDataException("it can't be unpacked");
    }

    private static Entry[] ReadIndex(FileStream stream)
    {
        using var from = new BinaryReader(stream, Encoding.UTF8, true);
        if (from.ReadUInt32() != AssetPackWriter.Magic || from.ReadInt32() != AssetPackWriter.Format)
        {
            throw new InvalidDataException("it is no asset pack of this version");
        }
        var count = from.ReadInt32();
        var entries = new List<Entry>();
        for (var i = 0; i < count; i++)
        {
            var entry = new Entry(from.ReadString(), (AssetKind)from.ReadByte(), from.ReadByte() != 0, from.ReadInt32(),
                from.ReadInt32(), from.ReadInt32(), from.ReadUInt32());
            if (entry.Offset < 0 || entry.Stored < 0 || entry.Full is < 0 or > LargestAsset
                || entry.Offset + (long)entry.Stored > stream.Length || !Enum.IsDefined(entry.Kind))
            {
                throw new InvalidDataException("its index is damaged");
            }
            entries.Add(entry);
        }
        return [.. entries];
    }

    private static string WithoutExtension(string name)
    {
        var dot = name.LastIndexOf('.');
        return dot > name.LastIndexOf('/') ? name[..dot] : name;
    }
}
