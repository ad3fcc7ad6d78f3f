using Shared;

namespace Client;

/// <summary>The entry to the battle rules. Callers rely on its names, arguments and conversions.</summary>
public static partial class LogicDllInterface
{
    private static LogicLibrary Library { get; } = new();

    public static void SetOpenLog(bool open) => Library.Logs = open;

    public static void SetFramesPerSecond(int nFrames) => Library.SetRoundsPerSecond(nFrames);

    public static int GetFramesPerSecond() => Library.RoundsPerSecond;

    public static string? GetDllVersion() => Library.Rules.GetType().Assembly.GetName().Version?.ToString();

    public static string BattleModuleVersion() => GetDllVersion() ?? "";

    /// <summary>Empty texts and the text "null" reach the rules as null.</summary>
    public static string? ConvertStr(string? str) => string.IsNullOrEmpty(str) || str == "null" ? null : str;

    public static EMiliType GetMilitype(int nGlobalID) => (EMiliType)GetMilitypeAPI(nGlobalID);

    public static ESide GetSide(int nGlobalID) => (ESide)GetSideAPI(nGlobalID);
}
