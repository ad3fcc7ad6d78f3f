using Shared;

namespace velmorprotocol;

/// <summary>What a management tool can ask about a player; travels as a record of its own.</summary>
[Message(186)]
public enum EPlayerAssetType
{
    PAT_PLAYER_NAME = 1,
    PAT_PLAYER_DIAMOND = 2,
    PAT_PLAYER_CARD_SOUL = 3,
    PAT_PLAYER_MILI_ORDER = 4,
    PAT_PLAYER_TECH_POWER = 5,
    PAT_PLAYER_ARENA_LEVEL = 6,
    PAT_PLAYER_MAX_ZHANLI = 7,
    PAT_PLAYER_LAST_LOGIN = 8,
    PAT_PLAYER_LAST_LOGOUT = 9,
    PAT_PLAYER_DEVICE_INFO = 10,
    PAT_CREATE_TIME = 11,
}
