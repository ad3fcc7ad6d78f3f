using Shared;

namespace Server;

/// <summary>The top arena's seasons, as long as its table says.</summary>
internal sealed class TopArenaSeason() : LadderSeason("toparena")
{
    // Where the strongest bot ends the season, above what his power gives him at its start.
    private const int HighestGain = 1300;

    public static CSVTopArenaConf.Item Settings => CSVTopArenaConf.Instance().GetItem(0)!;

    /// <summary>The score with which a power enters a season.</summary>
    public static int FirstScore(Player player) =>
        CSVTopArenaInitScore.Instance().m_kItems.Values.LastOrDefault(row => row.nZhanli <= Power.Of(player))?.nScore ?? 0;

    protected override int DaysOf(World world) => Settings.nPeriod;

    protected override int? StandingIn(Player player, int season) =>
        player.Look<TopArenaStanding>() is var own && own.season == season ? own.score : null;

    protected override int StandingOf(Player bot, int luck, long day, double share) =>
        FirstScore(bot) + (int)(HighestGain * HeightOf(bot) * share) + luck;

    protected override void Pay(Turn own, int place)
    {
        if (CSVTopArenaReward.Instance().m_kItems.Values.FirstOrDefault(row =>
            row.nType == (int)ETopArenaReward.Place && place <= row.nCond) is { } row)
        {
            Mails.Send(own, row.nRewardMail);
        }
    }
}

/// <summary>How a player stands in the top arena.</summary>
internal sealed class TopArenaStanding
{
    public int season;
    public bool hasNotSeenSeason;

    /// <summary>The season has given the player points while the arena was still closed to him.</summary>
    public bool isTooEarly;
    public int score;
    public int firstScore;
    public int highest;
    public int highestEver;
    public int winsInARow;
    public int foughtToday;

    /// <summary>The day's chests that are open, as bits by their places.</summary>
    public int openedToday;

    /// <summary>The opponent who was found; 0 for none.</summary>
    public int target;

    /// <summary>Also the title rewards that were taken, as bits by their levels.</summary>
    public int titleRewards;
    public List<int> advanceRewards = [];

    /// <summary>Who attacked the player, oldest first.</summary>
    public List<Defence> defences = [];

    /// <summary>When the player was here last.</summary>
    public long seen;

    internal sealed class Defence
    {
        public string battle = "";
        public int score;
        public bool isRead;
    }
}
