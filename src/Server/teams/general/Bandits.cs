using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The hunt for the robbers of the season: their camps, what a battle costs, and what it brings.</summary>
internal static class Bandits
{
    private static BanditSeason Season => BanditSeason.Instance;

    private static IEnumerable<CSVBanditLevel.Item> Camps => CSVBanditLevel.Instance().m_kItems.Values;

    public static void Register(Routes routes)
    {
        routes.Runs(Season);
        routes.Settles(EBattleType.EBT_Bandit, Settle);
        routes.On<GameEvent>(ProtocolType.CS_BANDIT, EBanditOperation.Ask, static (turn, _) => SendInfo(turn));
        routes.On<GameEvent>(ProtocolType.CS_BANDIT, EBanditOperation.Noticed, static (turn, _) => Season.Notice(turn), SendInfo);
        routes.Ranks(ERankType.ERT_Bandit, Rows, static turn =>
            Season.Standings(turn).Find(feat => feat.players.Contains(turn.Player.Id))?.players[0] ?? turn.Player.Id,
            Season.CalendarOf);

        // It can try every camp at once, and reads of the robbers when the next season comes.
        routes.ForDemo(DemoStep.Progress, static turn =>
        {
            Season.Notice(turn);
            foreach (var camp in Camps.Where(static camp => !camp.IsLast))
            {
                Stars(turn.Player)[camp.Place] = 1;
            }
        });
    }

    /// <summary>A camp that stands in this season; null for any other level.</summary>
    public static CSVLevel.Item? Level(Turn turn, int id) =>
        Camps.Any(camp => camp.nLevel == id && camp.nTheme == BanditSeason.ThemeOf(Season.Now(turn).Cycle))
            ? CSVLevel.Instance().GetItem(id)
            : null;

    /// <summary>Refuses a player who may not fight for a camp, or couldn't pay for it.</summary>
    public static void Require(Turn turn, CSVLevel.Item level)
    {
        Limits.Require(turn, ELimitIndex.LI_Bandit);
        var camp = Camps.First(camp => camp.nLevel == level.id);
        Refusal.Unless(camp.nIndex == 1 || Stars(turn.Player)[camp.Place - 1] > 0, "Bandit_Locked");
        Refusal.Unless(CanPay(turn, level.id), "MilitaryOrdersNotEnough");
    }

    public static bool CanPay(Turn turn, int level) =>
        Assets.Held(turn.Player, ERewardType.RT_Junling) >= Price(turn, CSVLevel.Instance().GetItem(level)!);

    public static void Pay(Turn turn, CSVLevel.Item level)
    {
        Assets.Pay(turn, ERewardType.RT_Junling, Price(turn, level));
        Assets.Send(turn);
    }

    /// <summary>The robbers of a camp, each with what their band is known for.</summary>
    public static BattleTroop Enemies(CSVLevel.Item level)
    {
        var army = Armies.Of(level);
        var theme = CSVBanditTheme.Instance().GetItem(Camps.First(camp => camp.nLevel == level.id).nTheme)!;
        army.pname = theme.strBossName;
        army.warriors!.ForEach(warrior => (warrior.passiveskills ??= []).Add(theme.nPassive));
        return army;
    }

    /// <summary>Only the season's last camp has a ranking, by time.</summary>
    public static void Rank(Turn turn, Fight fight, CSVLevel.Item level, List<Player> members)
    {
        if (fight.Won && Level(turn, level.id) is not null && Camps.First(camp => camp.nLevel == level.id).IsLast)
        {
            Season.Note(turn, members, fight.Info.iround);
        }
    }

    private static int Price(Turn turn, CSVLevel.Item level) =>
        BanditRules.Orders(level, Season.Now(turn).Phase == BanditSeason.Happy);

    private static List<int> Stars(Player player) => Campaign.Of(player).banditstars!;

    private static void SendInfo(Turn turn)
    {
        Limits.Require(turn, ELimitIndex.LI_Bandit);
        Season.SendStage(turn, Season.Now(turn));
    }

    private static void Settle(Turn turn, Fight fight)
    {
        var camp = Camps.FirstOrDefault(camp => camp.nLevel == fight.Notes[0]);
        if (!fight.Won || camp is null || CSVLevel.Instance().GetItem(camp.nLevel) is not { } level)
        {
            return;
        }

        Give(Spoils.Roll(turn, level.nDropBagID, level.nDropMaxCount), ERewardSourceType.RST_BANDIT);
        if (Stars(turn.Player)[camp.Place] == 0)
        {
            Give(Mails.Attachments(camp.nRewardMail), ERewardSourceType.RST_BANDIT_FIRST);
        }

        if (BanditRules.Quick(camp.nIndex, fight.Info.iround) is { } prize)
        {
            Give(Enumerable.Range(0, prize.nDropNum).Select(_ => Draws.FromBag(turn.Random, prize.nEntry).Reward),
                ERewardSourceType.RST_BANDIT_FINAL);
        }

        Stars(turn.Player)[camp.Place] = Math.Max(Stars(turn.Player)[camp.Place], fight.Stars);
        Campaign.Tell(turn, camp.Place);

        // One by one they wait for the result screen.
        void Give(IEnumerable<Reward> rewards, ERewardSourceType source) =>
            rewards.ToList().ForEach(reward => Rewards.GrantOneOfMany(turn, reward, source));
    }

    private static IEnumerable<SCTopItem> Rows(Turn turn) =>
        from feat in Season.Standings(turn)
        let players = feat.players.Select(turn.World.Players.Find).OfType<Player>().ToList()
        where players.Count > 0
        select new SCTopItem
        {
            playerID = feat.players[0],
            playername = players[0].Face.playername,
            score = feat.rounds,
            param2 = feat.rounds,
            recordTime = (uint)feat.time,
            serverID = turn.World.Options.ServerId,
            avatarInfo = players[0].Face.avatarInfo,
            kTeamPlayer = players.ConvertAll(player => GlobalArena.Describe(turn.World, player)),
        };
}
