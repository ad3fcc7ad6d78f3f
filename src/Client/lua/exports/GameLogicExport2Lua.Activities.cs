using System.Globalization;
using Client;
using Lua;
using Shared;
using velmorprotocol;

namespace Script;

/// <summary>What scripts ask of the activities, and the texts that they keep for one on the device.</summary>
public static partial class GameLogicExport2Lua
{
    private const int LastMove = 11;

    private static SYSActivitySystem Activities => SYSActivitySystem.Instance();

    public static void WriteAcitivityGameEventStringDataToLocal(in LuaArguments a)
    {
        using var values = a.Table(2);
        var texts = values.Pairs().Select(static pair => TextOf(pair.Value));
        Activities.WriteActivityCache(a.Int(1), (int)PlayerData.Instance().GetPlayerID(),
            new GameEvent { strparam = [.. texts] });
    }

    public static int ReadAcitivityGameEventStringDataToLocal(in LuaArguments a) =>
        a.Return(Activities.ReadActitityCache<GameEvent>(a.Int(1), (int)PlayerData.Instance().GetPlayerID()));

    public static void RequireAccumulationReward(in LuaArguments a)
    {
        using var picked = a.Table(2);
        List<int> indices = [.. picked.Pairs().Select(static pair => Convert.ToInt32(pair.Value, CultureInfo.InvariantCulture))];
        ((SYSActivityAccumulation)Activities.GetAcivity(a.Int(1))!).OnReqAccumulationReward(a.Int(1), a.Int(3, 0),
            indices, a.Int(4, 1));
    }

    public static int GetAccumulationRewardTime(in LuaArguments a) =>
        a.Return(((SYSActivityAccumulation?)Activities.GetAcivity(a.Int(1)))?.GetCycRewardTimes(a.Int(1)) ?? 0);

    public static int GetActivityIsOpen(in LuaArguments a) => a.Return(Activities.IsActivtiyOpen(a.Int(1)));

    public static int GetActivityLastTime(in LuaArguments a) => a.Return(Activities.GetActivityLastTime(a.Int(1)));

    public static int IsActRewardHasRewardToGet(in LuaArguments a) => a.Return(Activities.IsActivityHasRewward(a.Int(1)));

    public static int IsActRewardHasFinish(in LuaArguments a) => a.Return(Activities.IsActivityFinish(a.Int(1)));

    /// <summary>The activity opened after the player's last move between servers.</summary>
    public static int CheckCanTransServerInAct(in LuaArguments a)
    {
        // A recurring activity has no date of its own.
        if (CSVActivity.Instance().GetItem(a.Int(1)) is not { } row || row.strOpenTime.Contains('_'))
        {
            return a.Return(false);
        }

        int[] time = [.. row.strOpenTime.Split('|', StringSplitOptions.RemoveEmptyEntries)
            .Select(static field => int.Parse(field, CultureInfo.InvariantCulture))];

        // As in other texts of this kind, the fourth number is skipped, and the last two are hour and minute.
        var opens = new DateTimeOffset(time[0], time[1], time[2], time[4], time[5], 0, TimeZoneInfo.Local.BaseUtcOffset);
        return a.Return(opens.ToUnixTimeSeconds() > PlayerData.Instance().GetReservedInt32Value(LastMove));
    }

    public static int GetCurActiveTask(in LuaArguments a) => a.Return(Activities.GetCurActiveTask());

    public static void GetActivityTaskReward(in LuaArguments a) => Activities.OnGetAccumulationAllReward(a.Int(1), a.Int(2));

    public static int IsAccumulationActivityTaskHasRewward(in LuaArguments a) =>
        a.Return(Activities.IsAccumulationActivityTaskHasRewward());

    public static int GetActivityOpenIDByType(in LuaArguments a) => a.Return(Activities.GetActivityOpenIDByType(a.Int(1)));

    public static int GetRankIDByActivity(in LuaArguments a) =>
        a.Return(SYSRankingSystem.Instance().GetRankIdByActivity(a.Int(1)));
}
