using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What is kept of a player in the kungfu mode: the run that he is in, and what he has won in all.</summary>
internal sealed class KungfuRun
{
    /// <summary>From the ticket until the chest is opened.</summary>
    public bool isOpen;

    /// <summary>The theme of the day on which the run began.</summary>
    public int theme;

    /// <summary>The generals or weapons among which he picks now.</summary>
    public List<int> offered = [];

    public List<int> cards = [];
    public List<int> weapons = [];
    public List<SimpleTroop> plan = [];

    /// <summary>1 for a lost fight, 0 for a won one.</summary>
    public List<int> results = [];

    public int totalWins;
    public int totalLosses;

    /// <summary>Wins without a loss between them, also over several runs.</summary>
    public int streak;
    public int longestStreak;

    public int Wins => results.Count - results.Sum();

    public KungfuStage StageIn(KungfuMatch? match) => !isOpen ? KungfuStage.Idle
        : KungfuRules.IsOver(results) ? KungfuStage.Over
        : match is not null ? match.stage == 0 ? KungfuStage.Searches : KungfuStage.Meets
        : cards.Count < KungfuRuns.Settings.iWarriorNum ? KungfuStage.PicksCards
        : weapons.Count < KungfuRuns.Settings.iWeaponNum ? KungfuStage.PicksWeapons
        : KungfuStage.Ready;
}

/// <summary>A player's kungfu day.</summary>
internal sealed class KungfuDay
{
    public int runs;

    /// <summary>The wins of his best run.</summary>
    public int best;
}
