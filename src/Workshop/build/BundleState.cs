using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Security.Cryptography;
using Engine;
using TVG;

namespace Workshop;

/// <summary>Remembers what each bundle file of a folder was made from, and its entry in the lists.</summary>
public sealed class BundleState
{
    private const string FileName = "build.state";

    private readonly string file;
    private readonly ConcurrentDictionary<string, (string Key, UabItem Item)> _known = new();

    private BundleState(string file) => this.file = file;

    public static BundleState Load(string target)
    {
        var state = new BundleState(Path.Combine(target, FileName));
        foreach (var line in File.Exists(state.file) ? File.ReadAllLines(state.file) : [])
        {
            var parts = line.Split('\t');
            if (parts.Length == 2 && UabItem.ParseLine(parts[1]) is { } item)
            {
                state._known[item.Name] = (parts[0], item);
            }
        }

        return state;
    }

    public bool IsCurrent(Bundle bundle, string key, string folder) =>
        _known.TryGetValue(bundle.Name, out var entry)
        && entry.Key == key
        && new FileInfo(Path.Combine(folder, bundle.Name)) is { Exists: true } file
        && file.Length == entry.Item.Size;

    public UabItem ItemOf(Bundle bundle) => _known[bundle.Name].Item;

    public void Set(Bundle bundle, string key, byte[] content)
    {
        var digest = MD5.HashData(content);
        _known[bundle.Name] = (key, new UabItem
        {
            Name = bundle.Name,
            Checksum = Convert.ToHexStringLower(digest),
            Size = content.Length,
            CRC = content.Aggregate(uint.MaxValue, BitOperations.Crc32C),

            // The version makes the download address of changed content a new one.
            Version = BitConverter.ToInt32(digest) & int.MaxValue,
        });
    }

    public void Save(IEnumerable<Bundle> bundles) => SafeFile.Write(
        file, string.Concat(bundles.Select(bundle => _known[bundle.Name])
            .Select(entry => string.Create(CultureInfo.InvariantCulture, $"{entry.Key}\t{entry.Item}\n"))));
}
