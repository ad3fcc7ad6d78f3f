using System.Globalization;
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;
using Shared;

namespace Client;

/// <summary>For layout work: writes where everything below its object stands into a file, and puts it there again.</summary>
[ClosedToScripts]
public class UIDataHelper : Component
{
    private const string Clone = "(Clone)";
    private const string FileEnd = "_ST_Info.json";

    /// <summary>Leaves out what isn't shown.</summary>
    [Layout] public bool skipHiden;

    private JsonArray js = [];

    private string FilePath => Path.Combine(Device.PersistentFolder, Owner.Name + FileEnd);

    public void WriteUIDataInfo()
    {
        js = [];
        Note(Transform);
        var path = File.Exists(FilePath) ? FilePath : FilePath.Replace(Clone, "", StringComparison.Ordinal);
        File.WriteAllText(path, js.ToJsonString());
        EngineLog.Error("write job down");
    }

    public void ReadUIDataInfo()
    {
        js = [];
        var text = GetFileText();
        if (text.Length == 0)
        {
            return;
        }

        try
        {
            js = JsonNode.Parse(text) as JsonArray ?? [];
        }
        catch (JsonException)
        {
            // Reported below.
        }

        if (js.Count == 0)
        {
            DebugEx.LogError("no ui data:" + Owner.Name);
        }

        foreach (var element in js)
        {
            SetUISTData(element);
        }

        DebugEx.LogError("read job down");
    }

    /// <summary>The names from the top of the scene down, joined by "/".</summary>
    public string GetFullPath(Transform? ts) =>
        ts == null ? "" : ts.Parent is { } parent ? $"{GetFullPath(parent)}/{ts.Owner.Name}" : ts.Owner.Name;

    public string GetFileText()
    {
        if (File.Exists(FilePath))
        {
            return File.ReadAllText(FilePath);
        }

        DebugEx.LogError("no file data create:" + Owner.Name + FileEnd);
        return "";
    }

    public void SetUISTData(JsonNode? js)
    {
        if (js is not JsonObject element || element["ui_path"]?.GetValue<string>() is not { } path)
        {
            return;
        }

        var found = path.Length == 0 ? Transform : Transform.FindChild(path);
        if (found is null)
        {
            DebugEx.LogError("not found path:" + path);
        }
        else if ((!skipHiden || found.Owner.ActiveInScene) && Read(element["local_position"]) is { } position
            && Read(element["local_scale"]) is { } scale)
        {
            (found.LocalPosition, found.LocalScale) = (position, scale);
        }
    }

    private static string Text(Vector3 v) => string.Create(CultureInfo.InvariantCulture, $"{v.X:F1}, {v.Y:F1}, {v.Z:F1}");

    private static Vector3? Read(JsonNode? text)
    {
        var parts = text?.GetValue<string>().Split(',') ?? [];
        var numbers = new float[3];
        return parts.Length == 3 && Enumerable.Range(0, 3)
            .All(i => float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]))
            ? new Vector3(numbers[0], numbers[1], numbers[2])
            : null;
    }

    private void Note(Transform branch)
    {
        // Copies that were made while running are no part of the layout.
        if (branch.Parent is not null && branch.Owner.Name.Contains(Clone, StringComparison.Ordinal))
        {
            return;
        }

        if (!skipHiden || branch.Owner.ActiveInScene)
        {
            var path = GetFullPath(branch);
            js.Add(new JsonObject
            {
                ["ui_path"] = (path.Contains('/') ? path[(path.IndexOf('/') + 1)..] : "").Replace(Clone, "",
                    StringComparison.Ordinal),
                ["local_position"] = Text(branch.LocalPosition),
                ["local_scale"] = Text(branch.LocalScale),
            });
        }

        foreach (var child in branch)
        {
            Note(child);
        }
    }
}
