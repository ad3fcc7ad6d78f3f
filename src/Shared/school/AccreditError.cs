namespace Shared;

/// <summary>How a request about dispatched generals ended.</summary>
public enum AccreditError
{
    ACCREDIT_SUCCESS = 0,
    MAP_ALREADY_ACCREDITED = 1,
    CARD_ALREADY_ACCREDITED = 2,
    ACCREDIT_FULL = 3,
    CARD_FIGHTING_NOT_MATCH = 4,
    OWNER_NOT_ACCREDITED = 5,
    EVENT_NOT_MATCH_POST = 6,
    EVENT_COUNT_NOT_ENOUGH = 7,
    COUNT_REWARD_ALREADY_GOT = 8,
    COUNT_REWARD_NOT_EXIST = 9,
    PRODUCE_NO_EVENT = 10,
    NOT_IN_ACCREDIT_OPEN_TIME = 11,
    ACCREDIT_ERROR = 1000,
}
