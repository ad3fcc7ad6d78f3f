using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Battles for the materials of war equipment: three difficulties, a few battles a day, fought or swept.</summary>
internal static class WarMaterials
{
    private const int Percent = 100;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_Equipment_Jion_Activity, Begin);
        routes.On<GameEvent>(ProtocolType.SC_Equipment_Repeat, Sweep);
        routes.EachDay(Send);
        routes.KeepsTimes<DayOfMaterials>(static (day, times) => times.Day(ref day.number));
    }

    public static void Settle(Turn turn, CSVActivity.Item activity, Fight fight)
    {
        if (fight.Won)
        {
            turn.Event(EGameEvent.GE_EQUIPMENT_ACTIVITY_RESULT, Give(turn, activity, fight.Notes.At(2)));
        }
    }

    /// <summary>Today's battles by activity.</summary>
    private static List<EquipmentActivityData> Fought(Turn turn)
    {
        var (fought, day, today) = (turn.Player.Part<EquipmentActivityAsset>().Data ??= [], turn.Player.Part<DayOfMaterials>(),
            ServerClock.Day(turn.World));
        if (day.number < today)
        {
            day.number = today;
            fought.Clear();
        }

        return fought;
    }

    private static void Send(Turn turn)
    {
        Fought(turn);
        turn.Send(ProtocolType.SC_Equipment_Activity_Asset, turn.Player.Part<EquipmentActivityAsset>());
    }

    private static void Begin(Turn turn, GameEvent request)
    {
        var (activity, mode, level) = Enter(turn, request);
        ActivityFights.Begin(turn, activity, level, 1, mode);
    }

    private static void Sweep(Turn turn, GameEvent request)
    {
        var (activity, mode, _) = Enter(turn, request);
        Refusal.Unless(Power.Of(turn.Player) >= CellNumbers.All(activity.strParam4).At(mode), "UI_EquipmentNotice09");
        Sweeps.Use(turn, 1);
        Sweeps.Count(turn, EBattleType.EBT_Activity, 1);
        turn.Event(EGameEvent.GE_EQUIPMENT_ACTIVITY_REPEATRESULT, Give(turn, activity, mode));
    }

    /// <summary>Takes one of the day's battles, and its orders.</summary>
    private static (CSVActivity.Item Activity, int Mode, CSVLevel.Item Level) Enter(Turn turn, GameEvent request)
    {
        var activity = Activities.Open(turn, EActivityType.EAT_Equipment).FirstOrDefault(row => row.id == request.Number(1))
            ?? throw new Refusal(Refusal.NotOpen);
        var mode = request.Number(0);
        int[] levels = [.. new[] { activity.nParam2, activity.nParam3, activity.nParam4 }.Where(id => id > 0)];
        Refusal.Unless(mode >= 0 && mode < levels.Length && CSVLevel.Instance().GetItem(levels[mode]) is not null,
            Refusal.Malformed);
        var level = CSVLevel.Instance().GetItem(levels[mode])!;
        var today = Fought(turn).Find(entry => entry.ActivityID == activity.id);
        if (today is null)
        {
            Fought(turn).Add(today = new EquipmentActivityData { ActivityID = activity.id });
        }

        Refusal.Unless(today.Count < activity.nParam1, "UI_WarEquipment_No_Chance");
        Assets.Pay(turn, ERewardType.RT_Junling, level.nNeedMilitaryOrder);
        Assets.Send(turn);
        today.Count++;
        Send(turn);
        return (activity, mode, level);
    }

    /// <summary>
    /// The material of the difficulty, and now and then what the factory asks for besides:
    /// kind, chance in percent, count.
    /// </summary>
    private static int[] Give(Turn turn, CSVActivity.Item activity, int mode)
    {
        var (material, extra) = (Entry(activity.strParam2, mode), Entry(activity.strParam1, mode));
        List<Reward> rewards = [new((ERewardType)material.At(0), 0, material.At(1))];
        if (turn.Random.Next(Percent) < extra.At(1))
        {
            rewards.Add(new((ERewardType)extra.At(0), 0, extra.At(2)));
        }

        Rewards.Give(turn, rewards);
        var found = rewards.ElementAtOrDefault(1);
        return [(int)rewards[0].Kind, rewards[0].Count, (int)found.Kind, found.Count];
    }

    private static int[] Entry(string cell, int mode) => CellNumbers.All(cell.Split('|').ElementAtOrDefault(mode) ?? "", ' ');

    private sealed class DayOfMaterials
    {
        public int number;
    }
}
