namespace Shared;

/// <summary>When the talk of a story's step opens.</summary>
public enum StoryTrigger
{
    Person = 0,
    Formation = 1,
    BattleStart = 2,
    Victory = 3,

    /// <summary>Skipping passes all following steps of one trigger, so the victories of neighbouring levels take turns.</summary>
    OtherVictory = 4,
    Defeat = 5,
    Map = 6,
}
