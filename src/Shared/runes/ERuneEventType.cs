namespace Shared;

/// <summary>What a player asks on the Rune Road; the mode stands in the event's unsigned numbers.</summary>
public enum ERuneEventType
{
    ER_GET_RUNE_LEVEL_INFO = 0,
    ER_FIGHT_RUNE_LEVEL_TARGET = 1,
    ER_RUNE_LEVEL_SAODANG = 2,
    ER_RUNE_LEVEL_RESET = 3,
    ER_RUNE_LEVEL_DIRECTLY_PASS = 4,
    RR_RUNE_LEVEL_REWARD_BOX = 5,
}
