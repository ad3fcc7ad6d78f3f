using System.Text;
using System.Text.Json;
using Engine;
using Shared;

namespace TVG;

/// <summary>The bundle list: one complete set of bundles, with the builds, scenes, download batches and fonts in it.</summary>
[ClosedToScripts]
public partial class UabInfoFile
{
    public const uint DefaultBatchNum = 2;
    public const uint MaxBatchNum = 2;

    public List<UabItem> UabList { get; set; } = [];

    /// <summary>The builds by name, in file order.</summary>
    public Dictionary<string, UabBuildBatch> UabMap { get; set; } = [];

    /// <summary>Scene name to the bundle that holds it.</summary>
    public Dictionary<string, string> SceneUabMap { get; set; } = [];

    public UabInfoHeader Header { get; set; } = new();

    /// <summary>Bundle name to download batch.</summary>
    public Dictionary<string, uint> Batches { get; set; } = [];

    /// <summary>Positions of the fonts that the set uses; empty when all are used.</summary>
    public List<uint> UsedFonts { get; set; } = [];

    public string FilePath { get; set; } = "";

    public bool Load(string filePath)
    {
        Clear();
        if (!File.Exists(filePath))
        {
            Log.LogError(filePath + " Not Exist!");
            return false;
        }

        FilePath = filePath;
        return Decode(File.ReadAllText(filePath, Encoding.UTF8));
    }

    public bool Load(byte[] data)
    {
        Clear();
        var text = Encoding.UTF8.GetString(data);
        Log.LogDebug("Start Decode uablist content: " + text);
        return Decode(text);
    }

    public bool Decode(string content)
    {
        using var document = JsonText.ParseObject(content);
        if (document is null)
        {
            Log.LogError($"Decode {FilePath} Failed!");
            return false;
        }

        try
        {
            Read(document.RootElement);
            return true;
        }
        catch (Exception failure)
        {
            Log.LogError("Decode UabInfoFile Exception: " + failure);
            return false;
        }
    }

    public void Clear()
    {
        UabList.Clear();
        UabMap.Clear();
        SceneUabMap.Clear();
        Batches.Clear();
        UsedFonts.Clear();
        Header = new UabInfoHeader();
    }

    public void Save() => Save(FilePath, UabList);

    public void SaveAs(string filePath)
    {
        FilePath = filePath;
        Save();
    }

    public void Save(string filePath, List<UabItem> list) =>
        SafeFile.Write(filePath, JsonSerializer.Serialize(new Dictionary<string, object>
        {
            ["Header"] = UabInfoHeader.Save(Header),
            ["Files"] = list.Select(item => item.ToString()),
            ["Builds"] = UabMap.Values.Select(UabBuildBatch.Save),
            ["Scenes"] = SceneUabMap,
            ["Batches"] = Batches,
            ["UsedFonts"] = UsedFonts.Select(font => font.ToString(System.Globalization.CultureInfo.InvariantCulture)),
        }));

    public void UpdateAndSave(UabItem hotBytes, string filePath)
    {
        if (Find(hotBytes.Name) is >= 0 and var at)
        {
            UabList[at] = hotBytes;
        }
        else
        {
            UabList.Add(hotBytes);
        }

        SaveAs(filePath);
    }

    public void RemoveAndSave(UabItem hotBytes, string filePath)
    {
        if (Find(hotBytes.Name) is >= 0 and var at)
        {
            UabList.RemoveAt(at);
        }

        SaveAs(filePath);
    }

    private int Find(string name) => UabList.FindIndex(item => item.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    private void Read(JsonElement root)
    {
        Header = UabInfoHeader.Load(Expect(root, "Header", JsonValueKind.Object));
        foreach (var line in Expect(root, "Builds", JsonValueKind.Array).EnumerateArray())
        {
            var build = UabBuildBatch.Load(JsonText.Of(line)) ?? throw new FormatException($"Not a build line: {line}");
            UabMap.Add(build.Name, build);
        }

        foreach (var line in Expect(root, "Files", JsonValueKind.Array).EnumerateArray())
        {
            if (UabItem.ParseLine(JsonText.Of(line)) is { } item)
            {
                UabList.Add(item);
            }
            else
            {
                Log.LogWarning("found wrong line when loading uab list.");
            }
        }

        if (root.TryGetProperty("Scenes", out var scenes) && scenes.ValueKind == JsonValueKind.Object)
        {
            foreach (var scene in scenes.EnumerateObject())
            {
                SceneUabMap[scene.Name] = ListLine.FileName(JsonText.Of(scene.Value));
            }
        }

        if (root.TryGetProperty(nameof(Batches), out var batches) && batches.ValueKind == JsonValueKind.Object)
        {
            foreach (var batch in batches.EnumerateObject())
            {
                Batches[batch.Name] = ListLine.Unsigned(JsonText.Of(batch.Value));
            }
        }

        if (root.TryGetProperty(nameof(UsedFonts), out var fonts) && fonts.ValueKind == JsonValueKind.Array)
        {
            UsedFonts.AddRange(fonts.EnumerateArray().Select(font => ListLine.Unsigned(JsonText.Of(font))));
        }
    }

    private static JsonElement Expect(JsonElement root, string key, JsonValueKind kind) =>
        root.TryGetProperty(key, out var value) && value.ValueKind == kind
            ? value
            : throw new FormatException($"{key} is missing or no {kind}.");
}
