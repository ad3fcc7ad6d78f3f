using System.Globalization;
using System.Text;
using Engine;
using Shared;

namespace Client;

/// <summary>The last battle as the client saw it, kept in a file in case the server saw another.</summary>
internal static class VerifyDump
{
    private const int EveryNthRound = 5;

    private static string FilePath => System.IO.Path.Combine(Device.PersistentFolder, "verify.txt");

    public static void Write()
    {
        var text = new StringBuilder();
        if (SYSBattleSystem.Instance().GetRecordBattleData() is { } battle)
        {
            text.Append(CultureInfo.InvariantCulture, $"{battle.id}\n{LogicDllInterface.GetRedSideWin()}\n");
        }

        var warriors = new StringBuilder();
        var (red, blue) = (0f, 0f);
        for (var frame = 0; frame < LogicDllInterface.GetVerifyFrameCount(); frame += EveryNthRound)
        {
            warriors.Clear();
            foreach (var (id, state, hp, force, wit, x, y, morale) in Round(frame))
            {
                warriors.Append(CultureInfo.InvariantCulture,
                    $"{id} {state} {(int)hp} {(int)force} {(int)wit}\n {x:F5} {y:F5}\n");
                var side = LogicDllInterface.GetSide(id);
                red = side == ESide.SIDE_Red && red == 0 ? morale : red;
                blue = side == ESide.SIDE_Blue && blue == 0 ? morale : blue;
            }

            text.Append(CultureInfo.InvariantCulture, $"{frame} {red:F5} {blue:F5}\n").Append(warriors).Append('\n');
        }

        SafeFile.Write(FilePath, text.ToString());
    }

    /// <summary>Every warrior as the library had him in a round.</summary>
    public static IEnumerable<(int Id, int State, float Hp, float Force, float Wit, float X, float Y, float Morale)> Round(
        int frame)
    {
        for (var at = 0; at < LogicDllInterface.GetVerifyFrameDataCount(frame); at++)
        {
            LogicDllInterface.GetVerifyData(frame, at, out var id, out var state, out var hp, out var force, out var wit,
                out var x, out var y, out var morale);
            yield return (id, state, hp, force, wit, x, y, morale);
        }
    }

    /// <summary>None when there is no file to read.</summary>
    public static (string Id, string Win, string Data)? Read()
    {
        try
        {
            return File.ReadAllText(FilePath).Split('\n', 3) is [var id, var win, var data] ? (id, win, data) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
