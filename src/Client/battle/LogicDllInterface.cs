using System.Text;
using Engine;
using Shared;

namespace Client;

/// <summary>The road to the battle rules. Names, arguments and conversions are those that every caller knows.</summary>
public partial class LogicDllInterface : Component
{
    public const string DLL_NAME = "LogicDll";

    public static readonly velmorSerializer m_kSerializer = new();

    private static LogicLibrary? _library;

    private static LogicLibrary Library => _library ??= LogicLibrary.Open(DLL_NAME);

    public static void SetOpenLog(bool open) => Library.Logs = open;

    public static void RegisterLogFunc(nint func) => Missing(nameof(RegisterLogFunc));

    public static void SetFramesPerSecond(int nFrames) => Library.SetRoundsPerSecond(nFrames);

    public static int GetFramesPerSecond() => Library.RoundsPerSecond;

    public static string? GetDllVersion() => Library.Rules.GetType().Assembly.GetName().Version?.ToString();

    public static string BattleModuleVersion() => GetDllVersion() ?? "";

    public static byte[] GetStringByName(int index)
    {
        Missing(nameof(GetStringByName));
        return [];
    }

    public static string GetDllStringByName(int index)
    {
        var text = GetStringByName(index);
        var end = Array.IndexOf(text, (byte)0);
        return Encoding.UTF8.GetString(text, 0, end < 0 ? text.Length : end);
    }

    public static int GetResultBuffSize()
    {
        Missing(nameof(GetResultBuffSize));
        return 0;
    }

    /// <summary>Empty texts and the text "null" reach the rules as none.</summary>
    public static string? ConvertStr(string? str) => string.IsNullOrEmpty(str) || str == "null" ? null : str;

    public static byte[] TransPB2bytes(object kPB)
    {
        using var stream = new MemoryStream();
        m_kSerializer.Serialize(stream, kPB);
        return stream.ToArray();
    }

    public static EMiliType GetMilitype(int nGlobalID) => (EMiliType)GetMilitypeAPI(nGlobalID);

    public static ESide GetSide(int nGlobalID) => (ESide)GetSideAPI(nGlobalID);

    // The rules have no such entry point; whoever calls it learns so each time.
    private static void Missing(string name) =>
        throw new EntryPointNotFoundException($"Unable to find an entry point named '{name}' in '{DLL_NAME}'.");
}
