using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// The rush of a server's first weeks: three rankings, each with a ladder of goals. Whoever reaches a goal first earns
/// everybody its reward, and when the rush ends the best of each ranking get a letter.
/// </summary>
internal static class OpenServer
{
    public const int Days = 28;

    private const int DaysToClaim = 2;
    private const int Unclaimed = 78;
    private const string Ending = "openserver.end";

    // Neighbours have their full power from the start; in these rankings they grow into it.
    private const int DaysOfGrowth = 21;
    private const int HoursAhead = 8;
    private const int SoulsOfPower = 20;
    private const long SoulsOfDemo = 186_400;

    private static readonly Dictionary<ERankType, Func<World, Player, long>> _scores = new()
    {
        [ERankType.ERT_OpenServerOccupation] = static (world, player) =>
            player.IsBot ? PowerOf(world, player) * SoulsOfPower : player.Look<Harvest>().souls,
        [ERankType.ERT_OpenServerPower] = PowerOf,

        // The strongest on today's list has won as many levels as the strongest of all bots would have by now.
        [ERankType.ERT_OpenServerStage] = static (world, player) => player.IsBot
            ? Grown(world, LevelsOf(PowerOf(world, player) * Bots.Strongest / Grown(world, Bots.Strongest)))
            : player.Look<SCDataLevels>().normalstars?.Count(static stars => stars > 0) ?? 0,
    };

    public static void Register(Routes routes)
    {
        foreach (var (kind, score) in _scores)
        {
            routes.Ranks(kind, (turn, player) => score(turn.World, player),
                static turn => ServerClock.Days(turn.World).StartOf(0));
        }

        routes.On<GameEvent>(ProtocolType.CS_TOPLIST_SHOW_REWARD, (turn, request) =>
        {
            if (_scores.ContainsKey((ERankType)request.Number(0)))
            {
                turn.World.Routes.ShowTown(turn);
            }

            Send(turn, request.Number(0));
        });
        routes.On<GameEvent>(ProtocolType.CS_TOPLIST_REWARD, Claim);
        routes.OnDeed(static (turn, deed) =>
        {
            if (deed is { Kind: DeedKind.Got, What: (int)ERewardType.RT_CardSoul })
            {
                turn.Player.Part<Harvest>().souls += deed.Count;
            }
        });
        routes.EachDay(SendLeft);
        routes.OnTimer(Ending, (turn, _) => PayTheBest(turn));
        routes.AtStart(turn =>
        {
            var goals = turn.World.Shared.Part<RushGoals>();
            if (!goals.ends && turn.Now < End(turn.World))
            {
                goals.ends = true;
                turn.Later(End(turn.World) - turn.Now, Ending);
            }

            // Who is first must not depend on when somebody looks.
            turn.World.Repeat(static () => TimeSpan.FromMinutes(1), static own =>
            {
                foreach (var kind in _scores.Keys)
                {
                    FirstOnes(own, (int)kind);
                }
            });
        });
        routes.ForDemo(DemoStep.Things, turn => turn.Player.Part<Harvest>().souls = SoulsOfDemo);
    }

    /// <summary>
    /// The power that the rankings use, so that a newcomer finds neighbours at his own stage. Stronger ones are listed later (0
    /// until then), and never with less than they have, since anybody can look at their armies.
    /// </summary>
    public static long PowerOf(World world, Player player) =>
        player.IsBot && Grown(world, Bots.Strongest) is < Bots.Strongest and var most && Power.Of(player) > most
            ? 0
            : Power.Of(player);

    private static long End(World world) => ServerClock.Days(world).StartOf(Days);

    private static long Grown(World world, long score)
    {
        // By whole hours, so that a list stays the same for a while.
        var hours = HoursAhead + ((world.Now - ServerClock.Days(world).StartOf(0)) / ServerClock.SecondsAnHour);
        return score * Math.Min(hours, 24 * DaysOfGrowth) / (24 * DaysOfGrowth);
    }

    // As many as an army of this power is expected to have won.
    private static int LevelsOf(long power) => CSVLevel.Instance().m_kItems.Values.Count(level =>
        level.nType == (int)EGuanQiaType.GQ_Normal && level.nStandardZhanli <= power);

    private static IEnumerable<CSVTopListFistReward.Item> Goals(int kind) =>
        CSVTopListFistReward.Instance().m_kItems.Values.Where(goal => goal.nToptype == kind);

    private static void Send(Turn turn, int kind)
    {
        var (first, claimed) = (FirstOnes(turn, kind), turn.Player.Look<RushClaims>().taken);
        turn.Send(ProtocolType.SC_TOPLIST_SHOW_REWARD, new SCTopListReward
        {
            toptype = kind,
            endtime = (int)End(turn.World),
            topRewardItems = [.. Goals(kind)
                .Select(goal => Describe(turn, goal, first.GetValueOrDefault(goal.id), claimed.Contains(goal.id)))],
        });
    }

    private static SCTopRewardItem Describe(Turn turn, CSVTopListFistReward.Item goal, int first, bool isClaimed)
    {
        var face = turn.World.Players.Find(first)?.Face;
        return new SCTopRewardItem
        {
            csvid = goal.id,
            gear = goal.nGear,
            tplayer = first,
            playername = face?.playername,
            avatarID = face?.avatarmodel ?? 0,
            avatarInfo = face?.avatarInfo,
            intparam = isClaimed ? 2 : first != 0 ? 1 : 0,
        };
    }

    private static void Claim(Turn turn, GameEvent request)
    {
        var (kind, id) = (request.Number(0), request.Number(1));
        Refusal.Unless(turn.Now < LastClaim(turn.World), Refusal.NotOpen);
        var goal = Goals(kind).FirstOrDefault(goal => goal.id == id) ?? throw new Refusal(Refusal.Malformed);
        Refusal.Unless(FirstOnes(turn, kind).ContainsKey(id), Refusal.NotEarned);
        Refusal.Unless(turn.Player.Part<RushClaims>().taken.Add(id), Refusal.AlreadyDone);

        // The game shows the reward itself.
        Rewards.Give(turn, RewardsOf(goal));
        turn.Send(ProtocolType.SC_TOPLIST_REWARD, new SCTopListReward
        {
            toptype = kind,
            changed = true,
            endtime = (int)End(turn.World),
            topRewardItems = [Describe(turn, goal, FirstOnes(turn, kind)[id], true)],
        });
    }

    private static long LastClaim(World world) => End(world) + (DaysToClaim * ServerClock.SecondsADay);

    private static List<Reward> RewardsOf(CSVTopListFistReward.Item goal) => Rewards.Read(goal.strReward1, goal.strReward2,
        goal.strReward3, goal.strReward4, goal.strReward5, goal.strReward6, goal.strReward7);

    /// <summary>Once nothing can be claimed any more, whoever was here in time gets what he has left.</summary>
    private static void SendLeft(Turn turn)
    {
        if (turn.Now < LastClaim(turn.World) || !turn.Player.HasCharacter || turn.Player.Look<RushClaims>().isOver)
        {
            return;
        }

        var claims = turn.Player.Part<RushClaims>();
        claims.isOver = true;
        var left = Rewards.Summed(_scores.Keys
            .SelectMany(kind => Goals((int)kind).Where(goal => FirstOnes(turn, (int)kind).ContainsKey(goal.id)))
            .Where(goal => claims.taken.Add(goal.id)).SelectMany(RewardsOf));
        if (left.Count > 0 && Characters.Began(turn.Player) < LastClaim(turn.World))
        {
            Mails.Send(turn, Unclaimed, left);
        }
    }

    /// <summary>
    /// The players who were the first to reach the goals of a ranking, by the goals' ids. A goal that nobody has reached by the
    /// end stays open.
    /// </summary>
    private static Dictionary<int, int> FirstOnes(Turn turn, int kind, bool isLastLook = false)
    {
        var first = turn.World.Shared.Part<RushGoals>().first;
        List<CSVTopListFistReward.Item> open = [.. Goals(kind).Where(goal => !first.ContainsKey(goal.id))];
        if (open.Count > 0 && (isLastLook || turn.Now < End(turn.World)) && _scores.TryGetValue((ERankType)kind, out var score)
            && turn.World.Players.All.Where(Reserved.Competes)
                .MaxBy(player => score(turn.World, player)) is { } best)
        {
            open.FindAll(goal => goal.nGear <= score(turn.World, best)).ForEach(goal => first[goal.id] = best.Id);
        }

        return first;
    }

    private static void PayTheBest(Turn turn)
    {
        foreach (var (kind, score) in _scores)
        {
            FirstOnes(turn, (int)kind, isLastLook: true);
            var awards = CSVTopListAward.Instance().m_kItems.Values.Where(award =>
                award.nAwardType == CSVTopList.Instance().GetItem((int)kind)?.nRewardType).OrderBy(award => award.nRank).ToList();
            var best = turn.World.Players.All.Where(player => Reserved.Competes(player) && score(turn.World, player) > 0)
                .OrderByDescending(player => score(turn.World, player)).Index();
            foreach (var (place, player) in best)
            {
                if (!player.IsBot && awards.Find(award => award.nRank > place) is { } award)
                {
                    RankLetters.Send(turn.For(player), kind, award.nMailAward);
                }
            }
        }
    }

    /// <summary>Souls that have come to a player.</summary>
    private sealed class Harvest
    {
        public long souls;
    }

    private sealed class RushGoals
    {
        /// <summary>Players by the ids of the goals that they were the first to reach.</summary>
        public Dictionary<int, int> first = [];

        /// <summary>The rewards for the end are set.</summary>
        public bool ends;
    }

    private sealed class RushClaims
    {
        public HashSet<int> taken = [];

        /// <summary>What was left has been sent.</summary>
        public bool isOver;
    }
}
