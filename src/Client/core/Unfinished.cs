using System.Runtime.CompilerServices;
using Engine;

namespace Client;

/// <summary>Marks what a system can't do yet: the call does nothing, and the log says so once.</summary>
public static class Unfinished
{
    private static readonly HashSet<string> _told = [];

    public static void Request([CallerMemberName] string member = "", [CallerFilePath] string file = "")
    {
        if (_told.Add($"{file}.{member}"))
        {
            EngineLog.Warning($"{Path.GetFileNameWithoutExtension(file)}.{member} is not built yet");
        }
    }
}
