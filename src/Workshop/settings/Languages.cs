using System.Text.Json;

namespace Workshop;

/// <summary>The languages that the launch data offers. The first one's texts serve where another has none of its own.</summary>
public static class Languages
{
    public const string LaunchData = "content/settings/LocalData.json";

    public static IReadOnlyList<string> Supported { get; } = Read();

    private static string[] Read()
    {
        using var data = JsonDocument.Parse(File.ReadAllBytes(Checkout.File(LaunchData)));
        return [.. data.RootElement.GetProperty("Locales").EnumerateArray().Select(language => language.GetString()!)];
    }
}
