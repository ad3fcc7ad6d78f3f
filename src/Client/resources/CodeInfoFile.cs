using System.Text;
using Engine;
using Shared;

namespace TVG;

/// <summary>The code list: the code files that the hot update keeps current, under one version.</summary>
[ClosedToScripts]
public class CodeInfoFile
{
    public const char SPLIT_CHAR = ',';
    private const int ItemParts = 4;

    private string _fileName = "";
    private List<CodeItem> _items = [];

    public string? Version { get; set; }
    public List<CodeItem> CodeItems { get => _items; set => _items = value; }

    /// <summary>The local files that the online list no longer names.</summary>
    public static List<CodeItem> DiffToRemove(CodeInfoFile? localItem, CodeInfoFile onlineItem) =>
        localItem is null ? [] : [.. localItem._items.Where(item => Find(onlineItem._items, item.Name) < 0)];

    /// <summary>The online files that are new or changed.</summary>
    public static List<CodeItem> DiffToDownload(CodeInfoFile? localItem, CodeInfoFile onlineItem) =>
        [.. onlineItem._items.Where(item => localItem is null
            || Find(localItem._items, item.Name) is not (>= 0 and var at)
            || localItem._items[at].Checksum != item.Checksum)];

    /// <summary>A new list of all that latest holds and what only old names.</summary>
    public static CodeInfoFile Merge(CodeInfoFile latest, CodeInfoFile old) => new()
    {
        Version = latest.Version,
        _items = [.. latest._items, .. old._items.Where(item => Find(latest._items, item.Name) < 0)],
    };

    public bool Load(string path)
    {
        _fileName = path;
        return File.Exists(path) && Decode(File.ReadAllText(path, Encoding.UTF8));
    }

    public bool Load(byte[] data)
    {
        _items.Clear();
        var text = Encoding.UTF8.GetString(data);
        Log.LogDebug($"Start decoding : [{text}]");
        return Decode(text);
    }

    public bool Decode(string content)
    {
        try
        {
            var fields = content.Split(SPLIT_CHAR);
            Version = fields[0];
            foreach (var field in fields.Skip(1))
            {
                var item = ParseLine(field);
                if (item is null)
                {
                    _items.Clear();
                    return false;
                }

                _items.Add(item);
            }

            return true;
        }
        catch (Exception failure)
        {
            Log.LogError("Decode Codeinfo file exception: " + failure.Message);
            return false;
        }
    }

    public CodeItem? ParseLine(string line) => ListLine.Split(line, ItemParts, "Code") is { } parts
        ? new CodeItem
        {
            Name = ListLine.FileName(parts[0]),
            Checksum = parts[1],
            Size = ListLine.Long(parts[2]),
            Version = ListLine.Int(parts[3]),
        }
        : null;

    public void Save() =>
        SafeFile.Write(_fileName, string.Join(SPLIT_CHAR, _items.Select(item => item.ToString()).Prepend(Version ?? "")));

    public void SaveAs(string filePath, List<CodeItem>? list)
    {
        _fileName = filePath;
        _items = list ?? _items;
        Save();
    }

    public bool Names(string file) => Find(_items, file) >= 0;

    public void UpdateAndSave(CodeItem hotBytes, string? fileName)
    {
        if (Find(_items, hotBytes.Name) is >= 0 and var at)
        {
            _items[at] = hotBytes;
        }
        else
        {
            _items.Add(hotBytes);
        }

        _fileName = fileName ?? _fileName;
        Save();
    }

    public void RemoveAndSave(CodeItem hotBytes, string fileName)
    {
        if (Find(_items, hotBytes.Name) is >= 0 and var at)
        {
            _items.RemoveAt(at);
        }

        _fileName = fileName;
        Save();
    }

    private static int Find(List<CodeItem> items, string name) =>
        items.FindIndex(item => item.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
}
