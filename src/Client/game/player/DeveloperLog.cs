using System.Globalization;

namespace Client;

/// <summary>The log goes silent once a player is in the game, unless the machine's owner asks for more.</summary>
public static class DeveloperLog
{
    private const string Setting = "GAME_LOG_LEVEL";

    /// <summary>The lowest level to which the log falls: 0 none, 1 errors, 2 warnings, 3 everything.</summary>
    public static int Level { get; set; } =
        int.TryParse(Environment.GetEnvironmentVariable(Setting), CultureInfo.InvariantCulture, out var level) ? level : 0;
}
