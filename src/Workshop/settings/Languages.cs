namespace Workshop;

public static class Languages
{
    /// <summary>
    /// The languages that the launch data offers.
    /// The first one's texts serve where another has none of its own.
    /// </summary>
    public static IReadOnlyList<string> Supported { get; } = LaunchData.Locales;
}
