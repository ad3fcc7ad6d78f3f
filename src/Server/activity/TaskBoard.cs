using System.Globalization;
using Shared;
using velmorprotocol;
using static Shared.ActiveTaskType;
using static Shared.EActivityrRewardState;

namespace Server;

/// <summary>
/// The task board: a line of stations, each with its tasks, and tasks that are new every day and fill a row of chests.
/// </summary>
internal static class TaskBoard
{
    /// <summary>The letter with what is in the chests of a day that is over.</summary>
    private const int Unopened = 75;

    private const int AllOpen = 1, MainOpen = 2, DailyOpen = 3;

    // Rows of CSVLotteryType.
    private const int FirstRecruiting = 1, LastRecruiting = 7;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_ACTIVETASK_REWARD, Claim, Send);
        routes.AtLogin(LoginStep.InCity, Send);
        routes.EachDay(Send);
        routes.OnDeed(Count);
        routes.EndsDay<TodaysTasks>(static (turn, last) =>
        {
            // What was done has earned its points, also where nobody tapped it.
            last.claimed.AddRange(last.tasks.Select(static id => CSVActiveTaskDailyLevel.Instance().GetItem(id))
                .OfType<CSVActiveTaskDailyLevel.Item>()
                .Where(task => StateOf(turn, last.counts, task.nType, task.strParam, last.claimed.Contains(task.id)) == EABT_Enable)
                .Select(static task => task.id).ToList());
            var left = Rewards.Summed(Chests.Where(chest => StateOf(last, chest) == EABT_Enable)
                .SelectMany(static chest => Rewards.Read(chest.strNormalReward)));
            if (left.Count > 0 && turn.Player.HasCharacter)
            {
                Mails.Send(turn, Unopened, left);
            }
        });
    }

    private static void Send(Turn turn)
    {
        var (own, today) = (turn.Player.Look<MainTasks>(), Daily.Part<TodaysTasks>(turn));
        var station = Current(own);
        turn.Send(ProtocolType.SC_ACTIVETASK_TASKSTATE,
        [
            .. TasksOf(station).SelectMany(task => Line(EActiveTaskList.MainTask, task.id, Done(turn, own.counts, task.nType),
                StateOf(turn, own.counts, task.nType, task.strParam, own.claimed.Contains(task.id)))),
            .. TasksOfToday(turn).SelectMany(task => Line(
                EActiveTaskList.DailyTask, task.id, Done(turn, today.counts, task.nType),
                StateOf(turn, today.counts, task.nType, task.strParam, today.claimed.Contains(task.id)))),
        ]);
        turn.Send(ProtocolType.SC_ACTIVETASK_REWARDSTATE,
            station is null ? [] : [(int)EActiveTaskList.Station, station.id, own.claimed.Count, (int)StateOf(own, station)]);
        turn.Send(ProtocolType.SC_ACTIVETASK_DAILYBOXREWARD,
            [.. Chests.SelectMany(chest => Line(EActiveTaskList.DailyChest, chest.id, Points(today), StateOf(today, chest)))]);
    }

    private static IEnumerable<int> Line(EActiveTaskList list, int id, long progress, EActivityrRewardState state) =>
        [(int)list, id, (int)Math.Min(int.MaxValue, progress), (int)state];

    private static bool IsOpen(int part) =>
        CSVActiveTaskAccess.Instance().GetItem(AllOpen)?.nOpen == 1 && CSVActiveTaskAccess.Instance().GetItem(part)?.nOpen == 1;

    private static IEnumerable<CSVActiveTaskDailyReward.Item> Chests =>
        IsOpen(DailyOpen) ? CSVActiveTaskDailyReward.Instance().m_kItems.Values : [];

    /// <summary>None when the whole line is done.</summary>
    private static CSVActiveTaskMainNode.Item? Current(MainTasks own) =>
        IsOpen(MainOpen)
            ? CSVActiveTaskMainNode.Instance().m_kItems.Values.FirstOrDefault(station => station.id > own.station)
            : null;

    internal static IEnumerable<CSVActiveTaskMain.Item> TasksOf(CSVActiveTaskMainNode.Item? station) => station is null ? []
        : CellNumbers.All(station.nSecondTask).Prepend(station.nMainTask)
            .Select(static id => CSVActiveTaskMain.Instance().GetItem(id)).OfType<CSVActiveTaskMain.Item>();

    /// <summary>They are chosen as the player's day begins, and stay.</summary>
    private static IEnumerable<CSVActiveTaskDailyLevel.Item> TasksOfToday(Turn turn)
    {
        var today = Daily.Part<TodaysTasks>(turn);
        today.tasks = today.tasks.Count == 0 ? [.. Choose(turn).Select(static task => task.id)] : today.tasks;
        return IsOpen(DailyOpen) ? today.tasks.Select(static id => CSVActiveTaskDailyLevel.Instance().GetItem(id))
            .OfType<CSVActiveTaskDailyLevel.Item>() : [];
    }

    /// <summary>What the player can't do yet makes way for tasks of other days.</summary>
    private static IEnumerable<CSVActiveTaskDailyLevel.Item> Choose(Turn turn)
    {
        var date = DateTimeOffset.FromUnixTimeSeconds(turn.Now)
            .ToOffset(TimeSpan.FromHours(ServerClock.Zone(turn.World))).DateTime;
        var (order, all) = (CSVActiveTaskDailyLevel.Instance().OrderOf(date), CSVActiveTaskDailyLevel.Instance().m_kItems.Values);
        return all.OrderBy(task => task.nDailyTaskOrder == order ? 0 : 1)
            .Where(task => SystemOf(task.nType) is not { } system || Limits.Has(turn.Player, system))
            .DistinctBy(static task => task.nType).Take(all.Count(task => task.nDailyTaskOrder == order));
    }

    /// <summary>The system that a kind of task waits for; none for what can be done as soon as there is the board.</summary>
    internal static ELimitIndex? SystemOf(int kind) => (ActiveTaskType)kind switch
    {
        TYP_CHALLENGE => ELimitIndex.LI_BossBattle,
        TYP_RUNELEVEL => ELimitIndex.LI_RuneLevel,
        TYP_ARENA => ELimitIndex.LI_Arena,
        TYP_UPGRADE_WEAPON => ELimitIndex.LI_WeaponUpgrade,
        TYP_FRIEND_JUNLING => ELimitIndex.LI_Friend,
        TYP_JOIN_GUILD => ELimitIndex.LI_Guild,
        _ => null,
    };

    private static int Points(TodaysTasks today) =>
        today.claimed.Sum(static id => CSVActiveTaskDailyLevel.Instance().GetItem(id)?.nRewardCount ?? 0);

    /// <summary>What a player is or has is read where it stands; all else is counted from deeds.</summary>
    private static long Done(Turn turn, Dictionary<int, long> counts, int kind) => (ActiveTaskType)kind switch
    {
        TYP_ZHANLI => Power.Of(turn.Player),
        TYP_CARD_LEVEL => Cards.Of(turn.Player).cards!.Select(static card => card.caredLevel).DefaultIfEmpty().Max(),
        TYP_JOIN_GUILD => Guilds.Of(turn.World, turn.Player) is null ? 0 : 1,
        _ => counts.GetValueOrDefault(kind),
    };

    private static EActivityrRewardState StateOf(
        Turn turn, Dictionary<int, long> counts, int kind, string needed, bool isClaimed) =>
            isClaimed ? EABT_Finish
            : Done(turn, counts, kind) >= long.Parse(needed, CultureInfo.InvariantCulture) ? EABT_Enable
            : EABT_Disable;

    private static EActivityrRewardState StateOf(MainTasks own, CSVActiveTaskMainNode.Item station) =>
        TasksOf(station).All(task => own.claimed.Contains(task.id)) ? EABT_Enable : EABT_Disable;

    private static EActivityrRewardState StateOf(TodaysTasks today, CSVActiveTaskDailyReward.Item chest) =>
        today.chests.Contains(chest.id) ? EABT_Finish : Points(today) >= chest.nUnlockValue ? EABT_Enable : EABT_Disable;

    private static void Count(Turn turn, Deed deed)
    {
        if (KindOf(deed) is not TYP_NONE and var kind)
        {
            Add(turn.Player.Part<MainTasks>().counts);
            Add(Daily.Part<TodaysTasks>(turn).counts);
            Send(turn);

            void Add(Dictionary<int, long> counts) => counts[(int)kind] = counts.GetValueOrDefault((int)kind) + deed.Count;
        }
    }

    private static ActiveTaskType KindOf(Deed deed) => (deed.Kind, deed.What) switch
    {
        (DeedKind.Came, _) => TYP_LOGIN,
        (DeedKind.Paid, (int)ERewardType.RT_Junling) => TYP_USEJUNLING,
        (DeedKind.Paid, (int)ERewardType.RT_Money) => TYP_CONSUME_RESOURCE,
        (DeedKind.Bought, _) => TYP_SHOP_BUY_TIMES,
        (DeedKind.Drew, >= FirstRecruiting and <= LastRecruiting) => TYP_CARDENLIST,
        (DeedKind.Fought, (int)EBattleType.EBT_Challenge) => TYP_CHALLENGE,
        (DeedKind.Fought, (int)EBattleType.EBT_RuneLevel) => TYP_RUNELEVEL,
        (DeedKind.Fought, (int)EBattleType.EBT_Arena_PVP or (int)EBattleType.EBT_Arena_PVE) => TYP_ARENA,
        (DeedKind.Raised, (int)ERewardType.RT_Card) => TYP_UPGRADE_CARD,
        (DeedKind.Raised, (int)ERewardType.RT_Weapon) => TYP_UPGRADE_WEAPON,
        (DeedKind.Gave, _) => TYP_FRIEND_JUNLING,
        _ => TYP_NONE,
    };

    private static void Claim(Turn turn, GameEvent request)
    {
        var (own, today, id) = (turn.Player.Part<MainTasks>(), Daily.Part<TodaysTasks>(turn), request.Number(0));
        switch ((EActiveTaskList)request.eventtype)
        {
            case EActiveTaskList.MainTask when TasksOf(Current(own)).FirstOrDefault(task => task.id == id) is { } task:
                Take(own.claimed, StateOf(turn, own.counts, task.nType, task.strParam, own.claimed.Contains(id)));
                Grant(turn, task.nReward1, task.nReward2, task.nReward3);
                break;
            case EActiveTaskList.Station when Current(own) is { } station && station.id == id:
                Refusal.Unless(StateOf(own, station) == EABT_Enable, Refusal.NotEarned);
                own.station = id;
                own.claimed.Clear();
                Grant(turn, station.strReward);
                break;
            case EActiveTaskList.DailyTask when TasksOfToday(turn).FirstOrDefault(task => task.id == id) is { } task:
                Take(today.claimed, StateOf(turn, today.counts, task.nType, task.strParam, today.claimed.Contains(id)));
                break;
            case EActiveTaskList.DailyChest when Chests.FirstOrDefault(chest => chest.id == id) is { } chest:
                Take(today.chests, StateOf(today, chest));
                Grant(turn, chest.strNormalReward);
                break;
            default:
                throw new Refusal(Refusal.Gone);
        }

        void Take(List<int> claimed, EActivityrRewardState state)
        {
            Refusal.Unless(state != EABT_Finish, Refusal.AlreadyDone);
            Refusal.Unless(state == EABT_Enable, Refusal.NotEarned);
            claimed.Add(id);
        }
    }

    private static void Grant(Turn turn, params string[] rewards)
    {
        var given = Rewards.Read(rewards);
        Rewards.RequireRoom(turn, given);
        Rewards.Grant(turn, given, ERewardSourceType.RST_Task);
    }

    private sealed class MainTasks
    {
        /// <summary>The last one that is done.</summary>
        public int station;

        /// <summary>Tasks of the present station.</summary>
        public List<int> claimed = [];

        public Dictionary<int, long> counts = [];
    }

    private sealed class TodaysTasks
    {
        public List<int> tasks = [];
        public List<int> claimed = [];
        public List<int> chests = [];
        public Dictionary<int, long> counts = [];
    }
}
