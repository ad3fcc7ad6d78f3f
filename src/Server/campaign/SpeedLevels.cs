using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// A chapter of the masters against the clock. Every season takes the next one, and pays those who were fastest in the last. A
/// player who hasn't come that far races through an earlier one, for the chests alone.
/// </summary>
internal static class SpeedLevels
{
    private const int UnopenedChests = 77;

    // A bot of this power takes part, and needs about these times for five levels; a stronger one needs less.
    private const int LeastBotPower = 9200;
    private const int SecondsOfFighting = 300;
    private const int SecondsOfMarching = 70;

    private static int Chapters => Math.Max(1, CSVMasterLevel.Instance().m_kItems.Count / CampaignLevels.PerMasterChapter);

    public static void Register(Routes routes)
    {
        routes.On<CSBattle>(ProtocolType.CS_BATTLE, EBattleType.EBT_MASTER_MIRROR, Begin);
        routes.Settles(EBattleType.EBT_MASTER_MIRROR, Settle);
        routes.Ranks(
            ERankType.ERT_SpeedLevel,
            turn => from result in Standings(turn.World, Season(turn.World))
                    let player = turn.World.Players.Find(result.player)
                    where player is not null
                    select Ranking.Row(turn, player, result.seconds),
            turn => turn.Player.Id,
            Seasons);
        routes.KeepsTimes<SpeedSeason>(static (season, times) => season.number = Math.Min(season.number, Season(times.World)));
    }

    /// <summary>Brings the player into the present season.</summary>
    public static void Turn(Turn turn)
    {
        var (entered, season, masters) = (turn.Player.Part<SpeedSeason>(), Season(turn.World), MasterLevels.Of(turn.Player));
        if (entered.number < season)
        {
            var settings = MasterLevels.Settings;
            var place = Standings(turn.World, entered.number).FindIndex(result => result.player == turn.Player.Id);
            if (place >= 0 && place < settings.nRewardCount)
            {
                RankLetters.Send(turn, ERankType.ERT_SpeedLevel, place == 0 ? settings.nChampionMail : settings.nRewardMail);
            }

            var stars = masters.nMirrorStars!.Sum();
            Chests.SendLeft(turn, Chests.All(ERewardBoxType.ERB_SPEEDTUITU).Where((chest, place) =>
                stars >= chest.nLimit && !masters.bMirrorRewards![place]), UnopenedChests);
            (entered.lastChapter, entered.lastStars) = (masters.nMirror, masters.nMirrorStars!);
            (entered.number, masters.nMirrorStars, masters.nMirrorTime, masters.bMirrorRewards) = (season, null, null, null);

            // A player who has won no master level of the season's chapter could win nothing there.
            masters.nMirror = Math.Min(ChapterOf(season), (masters.nOpenLevel - 1) / CampaignLevels.PerMasterChapter);
        }
    }

    /// <summary>Enters a total time in this season's ranking, in place of a slower one.</summary>
    private static void Enter(World world, Player player, int seconds)
    {
        var (results, season) = (world.Shared.Part<SpeedResults>().all, Season(world));
        results.RemoveAll(result => result.season == season && result.player == player.Id && result.seconds > seconds);
        if (!results.Exists(result => result.season == season && result.player == player.Id))
        {
            results.Add(new SpeedResult { season = season, player = player.Id, seconds = seconds });
        }
    }

    private static Calendar Seasons(World world) =>
        Calendar.Every(MasterLevels.Settings.nCycleDays * ServerClock.SecondsADay, ServerClock.Days(world).StartOf(0));

    private static int Season(World world) => (int)Math.Max(0, Seasons(world).At(world.Now).Cycle);

    private static int ChapterOf(int season) => season % Chapters;

    /// <summary>Of equal times the earlier one is ahead.</summary>
    private static List<SpeedResult> Standings(World world, int season) =>
        [.. world.Shared.Look<SpeedResults>().all.Where(result => result.season == season)
            .Concat(OfBots(world, season)).OrderBy(result => result.seconds)];

    private static IEnumerable<SpeedResult> OfBots(World world, int season) =>
        from bot in world.Players.Bots
        where Power.Of(bot) >= LeastBotPower
        let luck = 1 + (new Random(ServerClock.SeedOf(world, "speed", season) ^ bot.Id).NextDouble() / 4)
        let fighting = SecondsOfFighting * luck * Math.Sqrt((double)LeastBotPower / Power.Of(bot))
        select new SpeedResult { season = season, player = bot.Id, seconds = SecondsOfMarching + (int)fighting };

    private static bool IsOf(int chapter, CSVLevel.Item level) =>
        level.nType == (int)EGuanQiaType.GQ_Master && level.nSectionID / CampaignLevels.PerMasterChapter == chapter;

    private static void Begin(Turn turn, CSBattle request)
    {
        Limits.Require(turn, ELimitIndex.LI_GQSpeed);
        var level = CSVLevel.Instance().GetItem(request.battleValue);
        Refusal.Unless(level is not null && IsOf(MasterLevels.Of(turn.Player).nMirror, level), Refusal.NotOpen);
        MasterLevels.Begin(turn, EBattleType.EBT_MASTER_MIRROR, level);
    }

    private static void Settle(Turn turn, Fight fight)
    {
        if (!fight.Won || CSVLevel.Instance().GetItem(fight.Notes[0]) is not { } level)
        {
            return;
        }

        var (masters, place) = (MasterLevels.Of(turn.Player), level.nSectionID % CampaignLevels.PerMasterChapter);
        if (!IsOf(masters.nMirror, level))
        {
            SettleLate(turn, level, place, fight.Stars);
            return;
        }

        var (times, seconds) = (masters.nMirrorTime!, (uint)Math.Max(1, fight.Seconds));
        masters.nMirrorStars![place] = Math.Max(masters.nMirrorStars[place], fight.Stars);
        times[place] = times[place] == 0 ? seconds : Math.Min(times[place], seconds);

        // Only the season's chapter counts: an earlier one takes even a weaker player half the time.
        if (!times.Contains(0) && masters.nMirror == ChapterOf(Season(turn.World)))
        {
            Enter(turn.World, turn.Player, times.Sum(time => (int)time));
        }

        MasterLevels.Send(turn);
    }

    /// <summary>A battle that lasted beyond the season's end still opens the last season's chests if it was won.</summary>
    private static void SettleLate(Turn turn, CSVLevel.Item level, int place, int stars)
    {
        var season = turn.Player.Part<SpeedSeason>();
        if (season.lastStars.Count == 0 || !IsOf(season.lastChapter, level))
        {
            return;
        }

        var before = season.lastStars.Sum();
        season.lastStars[place] = Math.Max(season.lastStars[place], stars);
        var after = season.lastStars.Sum();
        Chests.SendLeft(turn, Chests.All(ERewardBoxType.ERB_SPEEDTUITU).Where(chest => before < chest.nLimit && chest.nLimit <= after),
            UnopenedChests);
        turn.Event(EGameEvent.GE_PopMessageBox, [], ["Speed_SeasonOver"]);
    }

    private sealed class SpeedSeason
    {
        public int number;

        // What the season before it ended with.
        public int lastChapter;
        public List<int> lastStars = [];
    }

    private sealed class SpeedResults
    {
        public List<SpeedResult> all = [];
    }

    private sealed class SpeedResult
    {
        public int season;
        public int player;
        public int seconds;
    }
}
