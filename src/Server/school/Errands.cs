using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The errands of the estates: generals leave for hours, and bring what they were fit for.</summary>
internal static class Errands
{
    private const int SettingsRow = 0;
    private const int SecondsOfAMinute = 60;

    public static void Register(Routes routes)
    {
        routes.On<CSStartResTask>(ProtocolType.CS_RES_PRODUCE_START_TASK, Start, Manor.Send);
        routes.On<CSFinishResTask>(ProtocolType.CS_RES_PRODUCE_FINISH_TASK, Finish, Manor.Send);
        routes.On(ProtocolType.CS_RES_PRODUCE_REFRESH_TASK, Refresh, Manor.Send);
        routes.KeepsCards(IsAway, "Estate_Refused_OnErrand");
    }

    /// <summary>Fills the offer up with errands that the player doesn't know yet.</summary>
    public static void Offer(Turn turn)
    {
        var (tasks, power) = (Of(turn.Player), Power.Of(turn.Player));
        var fitting = CSVResProductTask.Instance().m_kItems.Values.Where(row =>
            row.nLowPower <= power && power <= row.nHighPower && !tasks.Exists(task => task.iCsvTaskId == row.id)).ToArray();
        turn.Random.Shuffle(fitting);
        tasks.AddRange(fitting.Take(TaskTeams.Offered - tasks.Count(static task => task.iStartTime == 0)).Select(row => new ResTask
        {
            iTaskId = turn.Player.NewGuid(),
            iCsvTaskId = row.id,
            iCondId = [.. CSVResProductTask.Instance().ConditionsOf(row.id)],
        }));
    }

    public static List<ResTask> Running(Player player) => Of(player).FindAll(static task => task.iStartTime != 0);

    /// <summary>How many conditions the generals of an errand meet.</summary>
    public static int Met(Turn turn, int task, IEnumerable<int> cards)
    {
        var (map, met, army) = (0, 0, Power.Army(turn.Player, Troops.Of(turn.Player).InUse));
        foreach (var guid in cards)
        {
            met += Cards.Find(turn.Player, guid) is { } card
                ? TaskTeams.Meet(task, TaskTeams.Offers(guid, card, army), ref map)
                : 0;
        }

        return met;
    }

    private static List<ResTask> Of(Player player) => School.Estates(player).arrTask ??= [];

    private static bool IsAway(Player player, int guid) =>
        player.Look<SCResourceProduceAsset>().arrTask?.Exists(task =>
            task.arrResCard?.Exists(card => card.iGuid == guid) == true) == true;

    /// <summary>The conditions without which nobody leaves.</summary>
    private static int Least(ResTask task) => CSVResProductTaskReward.Instance().GetItem(task.iCsvTaskId)?.nRewardCond1 ?? 0;

    private static ResTask Find(Turn turn, int id) =>
        Of(turn.Player).Find(task => task.iTaskId == id) ?? throw new Refusal(Refusal.Gone);

    private static void Start(Turn turn, CSStartResTask request)
    {
        Limits.Require(turn, ELimitIndex.LI_Manor);
        Refusal.Unless(School.Estates(turn.Player).arrUnit!.TrueForAll(static unit => unit.iLevel > 0), "UI_ResProduceNotice03");
        var (task, team) = (Find(turn, request.iTaskId), request.arrCardGuid ?? []);
        Refusal.Unless(task.iStartTime == 0, Refusal.AlreadyDone);
        Refusal.Unless(Running(turn.Player).Count < TaskTeams.AtOnce, "UI_ResProduceNotice14");
        Refusal.Unless(team.Count > 0, "UI_ResProduceNotice10");
        Refusal.Unless(team.Count <= TaskTeams.Most && team.Distinct().Count() == team.Count, Refusal.Malformed);
        Refusal.Unless(!team.Exists(guid => IsAway(turn.Player, guid)), "Estate_Refused_OnErrand");
        var cards = team.ConvertAll(guid => new ResTaskCard { iGuid = guid, iCsvId = Cards.Own(turn, guid).cardID });
        var met = Met(turn, task.iCsvTaskId, team);
        Refusal.Unless(met >= Least(task), "UI_ResProduceNotice11");
        turn.Player.Part<Departures>().met[task.iTaskId] = met;
        (task.iStartTime, task.arrResCard) = (turn.Now, cards);
        Offer(turn);
    }

    private static void Finish(Turn turn, CSFinishResTask request)
    {
        var task = Find(turn, request.iTaskId);
        var minutes = CSVResProductTask.Instance().GetItem(task.iCsvTaskId)?.nLastTime ?? 0;
        Refusal.Unless(task.iStartTime != 0 && turn.Now + School.ClockDrift >= task.iStartTime + (minutes * SecondsOfAMinute),
            Refusal.NotEarned);

        // Generals who have lost power on the way, as when another one took over a weapon, still bring what they left for. Older
        // saves don't tell how much that was.
        var promised = turn.Player.Part<Departures>().met.Remove(task.iTaskId, out var left) ? left : Least(task);
        var met = Math.Max(promised, Met(turn, task.iCsvTaskId, (task.arrResCard ?? []).Select(static card => card.iGuid)));
        var earned = CSVResProductTaskReward.Instance().TiersOf(task.iCsvTaskId).Index()
            .Where(tier => tier.Item.Conditions <= met && task.iPlunderedLevel?.Contains(tier.Index + 1) != true)
            .Select(static tier => tier.Item.Reward).ToArray();
        Of(turn.Player).Remove(task);
        Rewards.Grant(turn, Rewards.Read(earned), ERewardSourceType.RST_ResProduce);
        Offer(turn);
    }

    private static void Refresh(Turn turn)
    {
        var (estates, settings) = (School.Estates(turn.Player), CSVResProductConfig.Instance().GetItem(SettingsRow)!);
        if (estates.iRefreshCount >= settings.nFreeRefreshCount)
        {
            Assets.Pay(turn, ERewardType.RT_Money, settings.nRefreshCharge);
            Assets.Send(turn);
        }

        estates.iRefreshCount++;
        var old = Of(turn.Player).FindAll(static task => task.iStartTime == 0);

        // The old ones are still there while the new are drawn, so that these differ. They come again where others are too few.
        old.ForEach(static task => task.iStartTime = -1);
        Offer(turn);
        Of(turn.Player).RemoveAll(old.Contains);
        Offer(turn);
    }

    /// <summary>How many conditions the generals met when they left, by errand.</summary>
    private sealed class Departures
    {
        public Dictionary<int, int> met = [];
    }
}
