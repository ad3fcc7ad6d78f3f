using System.Globalization;
using Shared;

namespace Server;

/// <summary>The numbers that the operators ship with the game data, as the game itself has them.</summary>
internal sealed class OperatorSettings(byte[] file)
{
    private const string Name = "config.ini";

    // A later line replaces an earlier one.
    private readonly Dictionary<(string, string), string> _values = SettingLines.Read(file)
        .GroupBy(static line => (line.Section, line.Key)).ToDictionary(static lines => lines.Key, static lines => lines.Last().Value);

    public static OperatorSettings Load(string language)
    {
        if (!File.Exists(Path.Combine(PlayFolder.Bundles, TextBundles.Settings)))
        {
            // A checkout whose content was never made has only the sources.
            return new OperatorSettings(File.ReadAllBytes(Path.Combine(PlayFolder.Checkout, "content", "settings", Name)));
        }

        using var bundle = TextBundles.Open(TextBundles.Settings, language);
        return new OperatorSettings(bundle.Read(Name) ?? []);
    }

    public int Number(string section, string key, int usual) =>
        int.TryParse(_values.GetValueOrDefault((section, key)), CultureInfo.InvariantCulture, out var number) ? number : usual;
}
