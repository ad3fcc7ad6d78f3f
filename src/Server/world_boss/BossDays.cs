using System.Globalization;
using Shared;
using velmorprotocol;
using Calendar = Shared.Calendar;

namespace Server;

/// <summary>What a player did in a day against the boss.</summary>
internal sealed class BossRecord
{
    public int fights;
    public long damage;
    public int bought;
    public long lastBought;
    public List<int> claimed = [];
}

/// <summary>By player. Only those who did something are in it.</summary>
internal sealed class BossDay
{
    public Dictionary<int, BossRecord> players = [];
}

/// <summary>
/// The days of those who fight the boss: their battle orders, awards and ranking. When a day ends, the places are paid, and
/// players are mailed what they earned and didn't fetch.
/// </summary>
internal sealed class BossDays() : Mode<BossDay>("bossday", "day")
{
    private const int Orders = (int)ENormalRewardType.RNT_GLOBALBOSS_ZHANLING;
    private const int LeftBehind = 57;
    private const int WorthAReport = 10;

    private static readonly BossDays _mode = new();

    private static CSVGlobalBoss.Item Settings => CSVGlobalBoss.Instance().Settings!;

    private static IEnumerable<CSVGlobalBossAward.Item> Awards => CSVGlobalBossAward.Instance().m_kItems.Values;

    public static void Register(Routes routes)
    {
        routes.Runs(_mode);
        routes.On(ProtocolType.CS_GLOBALBOSS_REQPPOWER, static turn =>
        {
            WorldBoss.Require(turn);
            SendOrders(turn);
            WorldBoss.Mode.Watch(turn);
        });
        routes.On(ProtocolType.CS_GLOBALBOSS_REQREWARDID, SendClaimed);
        routes.On(ProtocolType.CS_GLOBALBOSS_RANKING, SendRanking);
        routes.On(ProtocolType.CS_GLOBALBOSS_REQBUYPPOWER, Buy, SendOrders);
        routes.On<GameEvent>(ProtocolType.CS_GLOBALBOSS_REQGETREWARD, Claim, SendClaimed);
        routes.EachDay(static turn =>
        {
            var missing = Math.Min(Settings.nFreePhysicalPower, Settings.nFreePhysicalPowerLimit - Held(turn));
            Assets.Add(turn.Player, ERewardType.RG_NORMAL, Math.Max(0, missing), Orders);
        });
        routes.ForDemo(DemoStep.Company, static turn => _mode.Own(turn).fights = Settings.nLimitBattleTimes - 1);
    }

    public override ELimitIndex? System => ELimitIndex.LI_GlobalBoss;

    public override Calendar CalendarOf(World world) => ServerClock.Days(world);

    public override void SendStage(Turn turn, Period period)
    {
        if (Limits.Has(turn.Player, ELimitIndex.LI_GlobalBoss))
        {
            SendOrders(turn);
            SendClaimed(turn);
        }
    }

    /// <summary>The date in the tables after which nobody may attack hasn't passed.</summary>
    public static bool MayAttack(Turn turn) =>
        turn.Now < ServerClock.Read(turn.World,
            string.Join('|', Settings.AttackCloseTime.Select(static part => part.ToString(CultureInfo.InvariantCulture))));

    public static void PayOrders(Turn turn, int count)
    {
        Refusal.Unless(Held(turn) >= count, "UI_GlobalBoss_ZhanLingNotEnough");
        Assets.Pay(turn, ERewardType.RG_NORMAL, count, Orders);
        Assets.Send(turn);
        SendOrders(turn);
    }

    /// <summary>Notes a battle. One in which nothing was hit doesn't count.</summary>
    public static void Count(Turn turn, long damage)
    {
        if (damage <= 0)
        {
            return;
        }

        var (own, before) = (_mode.Own(turn), _mode.PlaceOf(turn));
        (own.fights, own.damage) = (own.fights + 1, own.damage + damage);
        SendOrders(turn);
        if (_mode.PlaceOf(turn) is <= WorthAReport and var place && place < before)
        {
            WorldBoss.Report(turn, WorldBoss.Mode.Advance(turn).state, EGlobalBossReport.Ranked, 0, place,
                turn.Player.Face.playername ?? "");
        }
    }

    protected override void Finish(Turn turn, Cycle<BossDay> cycle)
    {
        var standings = Standings(turn, cycle);
        foreach (var (id, record) in cycle.state.players.Where(static own => own.Value.damage > 0))
        {
            if (turn.World.Players.Find(id) is { } player)
            {
                Pay(turn, cycle, id, () => Reward(player, record));
            }
        }

        void Reward(Player player, BossRecord record)
        {
            var place = 1 + standings.FindIndex(row => row.Player == player);
            if (Awards.FirstOrDefault(band => band.nAwardType == (int)EGlobalBossAwardType.EAward_Rank && place <= band.nParam1)
                is { } band)
            {
                Mails.Send(turn.For(player), band.nMailAward);
            }

            // By the end of an hour every city is held, so whoever has fought enough has earned all of them.
            if (record.fights >= Settings.nLimitBattleTimes)
            {
                var left = Rewards.Summed(Awards.Where(award =>
                    !record.claimed.Contains(award.id) && award.IsEarned(static _ => true, int.MaxValue))
                    .SelectMany(static award => Rewards.Read([.. award.Rewards])));
                if (left.Count > 0)
                {
                    Mails.Send(turn.For(player), LeftBehind, left);
                }
            }
        }
    }

    private static int Held(Turn turn) => Assets.Held(turn.Player, ERewardType.RG_NORMAL, Orders);

    private static void SendOrders(Turn turn)
    {
        var own = _mode.Look(turn);
        turn.Send(ProtocolType.SC_GLOBALBOSS_SYSPPOWER,
            new GameEvent { uintparam = [(uint)Held(turn), (uint)own.bought, (uint)own.fights, (uint)own.lastBought] });
    }

    // The game takes no notice of an empty list.
    private static void SendClaimed(Turn turn)
    {
        var claimed = _mode.Look(turn).claimed;
        turn.Send(ProtocolType.SC_GLOBALBOSS_REQREWARDID,
            new GameEvent { uintparam = claimed is [] ? [0] : [.. claimed.Select(static id => (uint)id)] });
    }

    private static void SendRanking(Turn turn)
    {
        var rows = _mode.Standings(turn, _mode.Advance(turn)).Take(Settings.nRankingValue);
        turn.Send(ProtocolType.SC_GLOBALBOSS_RANKING, new SCSYSGlobalBossRanking
        {
            rank =
            [
                .. rows.Select(row => new GameEvent
                {
                    uintparam = [(uint)row.Player.Id, (uint)Bots.HomeServer(turn.World, row.Player)],
                    strparam = [row.Player.Face.playername ?? "", row.Damage.ToString(CultureInfo.InvariantCulture)],
                }),
            ],
        });
    }

    // What it costs and what it brings stand in the table, whatever is sent.
    private static void Buy(Turn turn)
    {
        WorldBoss.Require(turn);
        Refusal.Unless(MayAttack(turn), "UI_GlobalBossAttackIsClose");
        var (own, prices) = (_mode.Own(turn), CellNumbers.All(Settings.nBuyPhysicalPower));
        Refusal.Unless(own.bought < prices.Length, "UI_Holiday21");
        Assets.Pay(turn, ERewardType.RT_Money, prices[own.bought]);
        Assets.Add(turn.Player, ERewardType.RG_NORMAL, Settings.nBuyPhysicalPowerCount, Orders);
        (own.bought, own.lastBought) = (own.bought + 1, turn.Now);
        Assets.Send(turn);
    }

    private static void Claim(Turn turn, GameEvent request)
    {
        WorldBoss.Require(turn);
        var award = CSVGlobalBossAward.Instance().GetItem((int)(request.uintparam?.FirstOrDefault() ?? 0))
            ?? throw new Refusal(Refusal.Malformed);
        var (own, map) = (_mode.Own(turn), WorldBoss.Mode.Advance(turn).state);
        Refusal.Unless(!own.claimed.Contains(award.id), Refusal.AlreadyDone);
        Refusal.Unless(own.fights >= Settings.nLimitBattleTimes && award.IsEarned(map.IsHeld, map.Held), Refusal.NotEarned);
        var rewards = Rewards.Read([.. award.Rewards]);
        Rewards.RequireRoom(turn, rewards);
        own.claimed.Add(award.id);
        Rewards.Grant(turn, rewards, ERewardSourceType.RST_WorldBoss);
    }

    private BossRecord Look(Turn turn) => Advance(turn).state.players.GetValueOrDefault(turn.Player.Id) ?? new BossRecord();

    private BossRecord Own(Turn turn)
    {
        var players = Act(turn).state.players;
        players.TryAdd(turn.Player.Id, new BossRecord());
        return players[turn.Player.Id];
    }

    private int PlaceOf(Turn turn) =>
        Standings(turn, Advance(turn)).FindIndex(row => row.Player == turn.Player) is >= 0 and var index
            ? 1 + index
            : int.MaxValue;

    // The bots fight through the day, each with a zeal of his own.
    private List<(Player Player, long Damage)> Standings(Turn turn, Cycle<BossDay> cycle)
    {
        var (start, seed) =
            (CalendarOf(turn.World).StartOf(cycle.number!.Value), ServerClock.SeedOf(turn.World, Name, cycle.number.Value));
        var gone = Math.Clamp((turn.Now - start) / (double)ServerClock.SecondsADay, 0, 1);
        return
        [
            .. turn.World.Players.Bots.Select(bot => (Player: bot, Damage: (long)(gone * new Random(seed ^ bot.Id).NextDouble()
                * BossFights.UsualDamage(Power.Of(bot)) * Settings.nFreePhysicalPower)))
                .Concat(cycle.state.players.Select(own => (Player: turn.World.Players.Find(own.Key)!, Damage: own.Value.damage)))
                .Where(static row => row.Player is not null && row.Damage > 0).OrderByDescending(static row => row.Damage),
        ];
    }
}
