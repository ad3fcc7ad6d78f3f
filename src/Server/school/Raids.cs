using System.Globalization;
using Shared;
using velmorprotocol;
using static Shared.EBattleType;

namespace Server;

/// <summary>
/// Bots plunder the player now and then, while he is about.
/// The log of it is what revenge and rewards begin with.
/// </summary>
internal static class Raids
{
    private const string Timer = "raid";
    private const int MostLost = 6;
    private const int MostHeld = 8;
    private const int Shown = 10;
    private const int SoulsOfTheLog = 80;
    private const int SettingsRow = 0;
    private const int Percent = 100;

    /// <summary>Of the souls that wait in the estates, in percent.</summary>
    private const int LargestLoss = 5;

    /// <summary>One in this many raids goes for an errand instead, and spoils its first reward.</summary>
    private const int RaidsOnErrands = 4;

    private const int Candidates = 8;

    // Hours between two raids.
    private const int Soonest = 5;
    private const int Latest = 11;

    // Whoever stays away for more hours than this is left alone.
    private const int LongestAbsence = 24;

    public static void Register(Routes routes)
    {
        routes.On<CSPvPFindTarget>(ProtocolType.CS_RES_GET_ENEMY_REWARD, TakeReward, Send);
        routes.OnTimer(Timer, (turn, _) => Come(turn));
        routes.AtLogin(LoginStep.InCity, Wait);
        routes.EachDay(static turn =>
        {
            turn.Player.Part<EnemyAsset>().defenceRewardCount = 0;
            Send(turn);
        });
        routes.Command("raid", static (turn, _) => Attack(turn));
        routes.ForDemo(DemoStep.Company, static turn =>
        {
            Attack(turn);
            Attack(turn);
        });
        routes.KeepsTimes<RaidWatch>(static (watch, times) => times.Past(ref watch.seen));
        routes.KeepsTimes<EnemyAsset>(static (log, times) => log.arrEnemyItem?.ForEach(entry => times.Past(ref entry.LastTime)));
    }

    public static void Send(Turn turn) => turn.Send(ProtocolType.SC_ENEMY_ASSET, turn.Player.Part<EnemyAsset>());

    public static EnemyItem Find(Turn turn, int record, ERaidResult result) =>
        Log(turn.Player).Find(entry => entry.RecordID == record && entry.iType == (int)result) ?? throw new Refusal(Refusal.Gone);

    public static void Forget(Turn turn, int record)
    {
        if (Log(turn.Player).RemoveAll(entry => entry.RecordID == record) > 0)
        {
            Send(turn);
        }
    }

    /// <summary>The record of a raid, as the game asks for it: the robber's id and the time.</summary>
    public static string? RecordOf(World world, string raid) => world.Shared.Look<RaidRecords>().ids.GetValueOrDefault(raid);

    private static List<EnemyItem> Log(Player player) => player.Part<EnemyAsset>().arrEnemyItem ??= [];

    private static void TakeReward(Turn turn, CSPvPFindTarget request)
    {
        var (entry, log) = (Find(turn, request.targetid, ERaidResult.Held), turn.Player.Part<EnemyAsset>());
        Refusal.Unless(log.defenceRewardCount < CSVResProductConfig.Instance().GetItem(SettingsRow)!.nDefenceSuccessRewardCount,
            "UT_ResProduce18");
        log.defenceRewardCount++;
        log.arrEnemyItem!.Remove(entry);
        Rewards.Grant(turn, [new Reward(ERewardType.RT_CardSoul, 0, entry.LostRes)], ERewardSourceType.RST_ResProduce);
    }

    // One timer runs for each player who has been here lately.
    private static void Wait(Turn turn)
    {
        var watch = turn.Player.Part<RaidWatch>();
        watch.seen = turn.Now;
        if (!watch.waits)
        {
            watch.waits = true;
            turn.Later(turn.Random.Next(Soonest, Latest) * ServerClock.SecondsAnHour, Timer);
        }
    }

    private static void Come(Turn turn)
    {
        var watch = turn.Player.Part<RaidWatch>();
        watch.waits = false;
        watch.seen = turn.Player.Session is null ? watch.seen : turn.Now;
        if (turn.Now - watch.seen > LongestAbsence * ServerClock.SecondsAnHour)
        {
            return;
        }

        if (!Estates.IsProtected(School.Estates(turn.Player), turn.Now))
        {
            Attack(turn);
        }

        watch.waits = true;
        turn.Later(turn.Random.Next(Soonest, Latest) * ServerClock.SecondsAnHour, Timer);
    }

    private static void Attack(Turn turn)
    {
        var (player, estates) = (turn.Player, School.Estates(turn.Player));
        var loss = Loss(turn);
        var robbers = Bots.Near(turn.World, Power.Of(player), Candidates, turn.Random).ToArray();
        if (loss < 1 || robbers.Length == 0 || Cards.Commanders(player).FirstOrDefault() is null)
        {
            return;
        }

        var robber = turn.Random.One(robbers);
        var fight = Fights.Run(turn, Fights.Set(turn, EBT_RES_PRODUCE_PVP,
            Armies.Of(turn.World, robber, EBT_RES_PRODUCE_PVP), Armies.Of(turn.World, player, EBT_RES_PRODUCE_PVP)));
        var entry = new EnemyItem
        {
            bNew = 1,
            iEnemyPID = robber.Id,
            LastTime = turn.Now,
            iType = (int)(fight.Won ? ERaidResult.Lost : ERaidResult.Held),
            LostRes = fight.Won ? loss : Math.Max(1, Plunder.OneWin(player) / 2),
            RecordID = player.NewGuid(),
            WarriorID = [.. Cards.Commanders(robber).Select(static card => card.cardID)],
            iMaxZhanli = Power.Of(robber),
            strName = robber.Face.playername,
            serverID = turn.World.Options.ServerId,
            showCard = robber.Face.showCardID,
            avatarInfo = robber.Face.avatarInfo,
        };
        if (fight.Won)
        {
            estates.lastlosttime = turn.Now;
            if (turn.Random.Next(RaidsOnErrands) == 0
                && Errands.Running(player).Find(task => FirstSouls(task) is > 0 and var souls
                    && souls <= Plunder.OneWin(player)) is { } errand)
            {
                (entry.iLostResTask, entry.iLostRewardLevel, entry.LostRes) = (errand.iTaskId, 1, FirstSouls(errand));
                errand.iPlunderedLevel = [1];
            }
            else
            {
                Manor.Take(turn, loss);
            }

            Manor.Send(turn);
        }

        Enter(turn, entry);
        Remember(turn.World, string.Create(CultureInfo.InvariantCulture, $"{robber.Id}:{turn.Now}"), fight.Info.bid!);
        turn.Event(EGameEvent.GE_BePlunderResMsg, [fight.Won ? 0 : 1, entry.LostRes], [entry.strName ?? ""]);
    }

    private static int Loss(Turn turn)
    {
        var saved = CSVGuildTech.Instance().GetItem(Manor.GuildLevel(turn))?.nPlunderPercentCount ?? 0;
        return (int)(Math.Min(Plunder.OneWin(turn.Player), Manor.Stored(turn) * LargestLoss / Percent) * (Percent - saved)
            / Percent);
    }

    // What an errand's first reward is worth in souls, unless somebody has it already.
    private static int FirstSouls(ResTask task) => task.iPlunderedLevel is { Count: > 0 } ? 0
        : Rewards.Read(CSVResProductTaskReward.Instance().GetItem(task.iCsvTaskId)?.strReward1 ?? "")
            .Where(static reward => reward.Kind == ERewardType.RT_CardSoul).Sum(static reward => reward.Count);

    // The newest come first. What the game doesn't show any more is dropped; the reward for a robber held off comes by letter then.
    private static void Enter(Turn turn, EnemyItem entry)
    {
        var log = Log(turn.Player);
        log.Insert(0, entry);
        var before = log.FindAll(static each => each.iType == (int)ERaidResult.Held);
        foreach (var (result, most) in new[] { (ERaidResult.Lost, MostLost), (ERaidResult.Held, MostHeld) })
        {
            log.FindAll(each => each.iType == (int)result).Skip(most).ToList().ForEach(old => log.Remove(old));
        }

        log.RemoveRange(Math.Min(Shown, log.Count), Math.Max(0, log.Count - Shown));
        if (before.Except(log).Sum(static old => old.LostRes) is > 0 and var souls)
        {
            Mails.Send(turn, SoulsOfTheLog, [new Reward(ERewardType.RT_CardSoul, 0, souls)]);
        }

        Send(turn);
    }

    private static void Remember(World world, string raid, string record)
    {
        var records = world.Shared.Part<RaidRecords>();
        records.ids[raid] = record;
        foreach (var old in records.ids.Where(pair => !Records.IsKept(world, pair.Value))
            .Select(static pair => pair.Key).ToList())
        {
            records.ids.Remove(old);
        }
    }

    private sealed class RaidWatch
    {
        public bool waits;
        public long seen;
    }

    private sealed class RaidRecords
    {
        public Dictionary<string, string> ids = [];
    }
}
