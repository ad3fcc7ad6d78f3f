using Shared;

namespace Client;

/// <summary>The texts of the current language by key.</summary>
public static class ConstString
{
    public const string LOCAL_END = "LOCAL_END";
    private const int HeaderLines = 3;

    private static readonly Dictionary<string, string> m_allStrings = [];

    /// <summary>A key was asked for that has no text. The player sees nothing of it, tests and routes fail.</summary>
    public static event Action<string>? Missed;

    public static bool Initialized { get; private set; }

    /// <summary>Loads what the start screen shows before the hot update.</summary>
    public static void InitLocalStrings() => Initialise(true);

    public static void InitStrings() => Initialise(false);

    public static void Initialise(bool bLocal)
    {
        ELanguage language = Game.Instance()?.Data?.GetCurrentLanguage(true) ?? ELanguage.zh_CN;
        Initialise(TVG.ResourceMgr.SyncLoadText($"ForceBuildIn/Lan/Strings_{language}"), bLocal);
    }

    internal static void Initialise(string text, bool bLocal)
    {
        m_allStrings.Clear();
        try
        {
            Read(text, bLocal);
        }
        catch (Exception failure) when (failure is FormatException or ArgumentException or IOException)
        {
            DebugEx.LogError(text + " load Local failed");
            DebugEx.LogError(failure.Message);
            return;
        }

        Initialized = true;
        if (!bLocal)
        {
            UTF8String.Initialise();
        }
    }

    /// <summary>For a text that only some things have.</summary>
    public static bool Has(string key) => m_allStrings.ContainsKey(key);

    public static string Lan(string? key, bool check = false)
    {
        if (key is null)
        {
            return "EmptyKey";
        }

        if (m_allStrings.TryGetValue(key, out string? text))
        {
            return TransferEscapeCharater(text);
        }

        if (key.Length > 0)
        {
            Missed?.Invoke(key);
        }

        return check && SYSServerSystem.Instance().BeConnectLan ? "utf8 not found:" + key : "";
    }

    public static string LanFormat(string key, params object?[] args) => TextFormat.Fill(Lan(key, true), args);

    /// <summary>A name and what it is or has.</summary>
    /// <param name="colour">Of the name, as "[FFCC33]".</param>
    public static string Pair(string key, object? value, string colour = "") =>
        TextFormat.Fill("{0}{1}{2}{3}{4}", colour, Lan(key), Lan("Colon"), colour.Length > 0 ? "[-]" : "", value);

    /// <summary>A text that leads to a value, as "Power: " does.</summary>
    /// <param name="colour">Of the value, as "[FFCC33]".</param>
    public static string Before(string key, object? value, string colour = "") =>
        TextFormat.Fill("{0}{1}{2}{3}", Lan(key), colour, value, colour.Length > 0 ? "[-]" : "");

    public static string TransferEscapeCharater(string content) => !content.Contains('\\')
        ? content
        : content.Replace("\\n", "\n").Replace("\\r", "\r").Replace("\\t", "\t").Replace("\\v", "\v");

    private static void Read(string text, bool untilMarker)
    {
        using StringReader reader = new(text);
        for (int i = 0; i < HeaderLines; i++)
        {
            reader.ReadLine();
        }

        while (reader.ReadLine() is { } line)
        {
            string[] fields = line.Length == 0 ? [] : CSVReader.SplitCsvLine(line);
            if (fields.Length < 3)
            {
                continue;
            }

            string key = fields[1].Trim();
            if (!m_allStrings.TryAdd(key, fields[2]))
            {
                DebugEx.LogError("Utf8 strings duplicated key:" + key);
            }

            if (untilMarker && fields[0] == LOCAL_END)
            {
                return;
            }
        }
    }
}
