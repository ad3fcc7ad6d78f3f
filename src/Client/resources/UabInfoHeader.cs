/*
 * Carries the bundle list's header between JSON and memory: Load reads three text fields from an
 * element, and Save gives them back as a dictionary under the same keys.
 */
using System.Text.Json;

namespace TVG;

/// <summary>The bundle list's version, and when and where it was made.</summary>
public class UabInfoHeader
{
    public string? Version { get; set; }
    public string? CreateTime { get; set; }
    public string? MachineInfo { get; set; }

    public static UabInfoHeader Load(JsonElement header) => new()
    {
        Version = JsonText.Of(header, "Version"),
        CreateTime = JsonText.Of(header, "CreateTime"),
        MachineInfo = JsonText.Of(header, "MachineInfo"),
    };

    /// <summary>
    /// Keys must match those that Load reads, or a saved header loses that field on the next load;
    /// unset fields stay in as null.
    /// </summary>
    public static Dictionary<string, string?> Save(UabInfoHeader header) => new()
    {
        ["Version"] = header.Version,
        ["CreateTime"] = header.CreateTime,
        ["MachineInfo"] = header.MachineInfo,
    };
}
