namespace Shared;

/// <summary>How the levels of the campaigns are numbered, and what both ends read from their rows.</summary>
public static class CampaignLevels
{
    public const int PerChapter = 12;
    public const int PerMasterChapter = 5;
    public const int AllStars = 5;
    public const int AllMasterStars = 6;

    /// <summary>The battles that one sweep of a campaign or master level stands for.</summary>
    public const int RunsOfASweep = 5;
    public const int SweepsADay = 50;

    // The game itself has no name for it.
    private const int KindOnTheRoad = 4;

    public static bool IsMaster(int type) => (EGuanQiaType)type is EGuanQiaType.GQ_Master or EGuanQiaType.GQ_Speed;

    public static int[] Warriors(this CSVLevel.Item level) =>
        [.. new[] { level.nWarrior0, level.nWarrior1, level.nWarrior2, level.nWarrior3, level.nWarrior4 }.Where(
            static id => id > 0)];

    public static int Power(this CSVLevelWarriors.Item warrior) =>
        2 * (int)(warrior.fForce + warrior.fIntelligence + warrior.fTroops);

    /// <summary>The levels whose armies serve any activity, from weak to strong.</summary>
    public static IEnumerable<CSVLevel.Item> OnTheRoad =>
        CSVLevel.Instance().m_kItems.Values.Where(static level => level.nType == KindOnTheRoad);

    /// <summary>Of those who stand there when the battle begins.</summary>
    public static int EnemyPower(this CSVLevel.Item level) =>
        level.Warriors().Sum(static id => CSVLevelWarriors.Instance().GetItem(id)?.Power() ?? 0);

    /// <summary>Of those who only join later.</summary>
    public static int ReservePower(this CSVLevel.Item level) =>
        new[] { level.nBrother1, level.nBrother2 }.Select(CSVLevel.Instance().GetItem)
            .Sum(static brother => brother is { nJoinRound: > 0 } ? brother.EnemyPower() : 0);

    /// <summary>Of all whom one meets there.</summary>
    public static int WholePower(this CSVLevel.Item level) => level.EnemyPower() + level.ReservePower();

    /// <summary>The level ids of a challenge, from the first rung up.</summary>
    public static int[] Levels(this CSVChallenge.Item ladder) =>
    [
        ladder.nLevelIndex1, ladder.nLevelIndex2, ladder.nLevelIndex3, ladder.nLevelIndex4, ladder.nLevelIndex5,
        ladder.nLevelIndex6, ladder.nLevelIndex7, ladder.nLevelIndex8, ladder.nLevelIndex9, ladder.nLevelIndex10,
        ladder.nLevelIndex11, ladder.nLevelIndex12, ladder.nLevelIndex13, ladder.nLevelIndex14, ladder.nLevelIndex15,
    ];
}
