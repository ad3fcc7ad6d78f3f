using velmorprotocol;

namespace Shared;

/// <summary>An arena opponent's power beside the player's.</summary>
public enum EArenaMatch
{
    Weaker = 1,
    Even = 2,
    Stronger = 3,
}

/// <summary>What is special about an arena opponent.</summary>
public enum EArenaBuff
{
    None = 0,

    /// <summary>He is in form: his army is stronger than it looks.</summary>
    Strong = 1,

    /// <summary>He has beaten the player, whose army is the stronger for it.</summary>
    Revenge = 2,

    /// <summary>Beating him brings a row of CSVArenaBuffReward.</summary>
    Reward = 3,
}

/// <summary>Whose chests a row of CSVPhaseReward belongs to.</summary>
public enum EArenaChests
{
    /// <summary>They open with the day's points.</summary>
    Arena = 1,

    /// <summary>They open with the day's fights.</summary>
    TopArena = 2,
}

/// <summary>What both ends calculate in the arena.</summary>
public static class ArenaRules
{
    public const int SettingsRow = 1;
    public const int SecondsASeason = 7 * 86400;

    private const string Section = "Arena";
    private const int OneLevel = 10_000_000;

    /// <summary>A player keeps no more battles than these, unless he buys some.</summary>
    /// <param name="setting">Reads the operators' number of a section and a key, or gives the usual one.</param>
    public static int MostChances(Func<string, string, int, int> setting) => setting(Section, "MaxArenaCount", 10);

    /// <inheritdoc cref="MostChances"/>
    public static int ChancesAPurchase(Func<string, string, int, int> setting) => setting(Section, "AddCountBuy", 3);

    /// <inheritdoc cref="MostChances"/>
    public static int ChancePrice(Func<string, string, int, int> setting) => setting(Section, "ArenaCountPrice", 150);

    /// <summary>Until the next one comes back.</summary>
    /// <inheritdoc cref="MostChances"/>
    public static int SecondsAChance(Func<string, string, int, int> setting) => Math.Max(1, setting(Section, "AddCountTime", 7200));

    /// <summary>Level and points as one number, by which the ranking is sorted.</summary>
    public static int Standing(int level, int points) => (level * OneLevel) + points;

    public static (int Level, int Points) ReadStanding(int standing) => Math.DivRem(standing, OneLevel);

    /// <summary>At that many points only the promotion series counts.</summary>
    public static bool IsSeriesOn(this CSVArenaLevel.Item level, int points) =>
        level.nAdvNeedPoint > 0 && points >= level.nAdvNeedPoint;

    /// <summary>
    /// The points of a fight outside a series. Where losing costs some,
    /// the table has them as positive numbers.
    /// </summary>
    public static int PointsOf(this CSVArenaLevel.Item level, EArenaMatch match, bool isWon) => (match, isWon) switch
    {
        (EArenaMatch.Weaker, true) => level.nWeakAddWinPoint,
        (EArenaMatch.Stronger, true) => level.nStrongAddWinPoint,
        (_, true) => level.nNormalAddWinPoint,
        (EArenaMatch.Weaker, _) => level.nWeakAddLosePoint - level.nReduceLosePoint,
        (EArenaMatch.Stronger, _) => level.nStrongAddLosePoint - level.nReduceLosePoint,
        _ => level.nNormalAddLosePoint - level.nReduceLosePoint,
    };

    /// <summary>How often the player can still have other opponents without paying. They come back one at a time.</summary>
    public static int FreeRefreshes(this CSVArenaConf.Item settings, ArenaAsset arena, long now) =>
        (int)Math.Clamp(settings.nMaxAutoRefreshCount - arena.iRefreshCount + Recovered(settings, arena, now), 0,
            settings.nMaxAutoRefreshCount);

    /// <summary>Notes that one was used.</summary>
    public static void UseRefresh(this CSVArenaConf.Item settings, ArenaAsset arena, long now)
    {
        var (used, recovered) =
            (settings.nMaxAutoRefreshCount - settings.FreeRefreshes(arena, now), Recovered(settings, arena, now));
        arena.uiRecoverStartTime =
            (ulong)(used == 0 ? now : (long)arena.uiRecoverStartTime + (recovered * settings.nRefreshRecover));
        arena.iRefreshCount = used + 1;
    }

    private static long Recovered(CSVArenaConf.Item settings, ArenaAsset arena, long now) =>
        Math.Max(0, now - (long)arena.uiRecoverStartTime) / Math.Max(1, settings.nRefreshRecover);
}
