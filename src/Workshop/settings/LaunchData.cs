using System.Text.Json;

namespace Workshop;

/// <summary>What the game knows before it talks to any server.</summary>
public static class LaunchData
{
    public const string Source = "content/settings/LocalData.json";

    private static readonly JsonElement Values = JsonElement.Parse(File.ReadAllBytes(Checkout.File(Source)));

    public static string GameVersion => Values.GetProperty(nameof(GameVersion)).GetString()!;

    public static string[] Locales =>
        [.. Values.GetProperty(nameof(Locales)).EnumerateArray().Select(language => language.GetString()!)];
}
