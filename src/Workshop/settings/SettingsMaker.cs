using System.Text;
using Shared;

namespace Workshop;

/// <summary>The launch data, which is built into the package, and the settings file, which an update can replace.</summary>
public sealed class SettingsMaker : IAssetMaker
{
    public const string Settings = "content/settings/config.ini";
    public const string Secrets = "content/settings/secrets.ini";

    private static readonly Lazy<Dictionary<(string, string), string>> _values = new(() => SettingLines.Read(Join())
        .GroupBy(static line => (line.Section, line.Key)).ToDictionary(static same => same.Key, static same => same.Last().Value));

    public static string? Value(string section, string key) => _values.Value.GetValueOrDefault((section, key));

    public IEnumerable<Asset> Assets() =>
    [
        Asset.Copy("builtin/LocalData.json", LaunchData.Source),
        new Asset("ini.uab/config.ini", Join) { Inputs = [Settings, Secrets] },
    ];

    // A later line replaces an earlier one of the same section and key.
    private static byte[] Join() => Encoding.UTF8.GetBytes(string.Join('\n',
        new[] { Settings, Secrets }.Select(Checkout.File).Where(File.Exists).Select(File.ReadAllText)));
}
