namespace Shared;

/// <summary>What a player asks of a duel room. Those from 100 on are for servers among themselves.</summary>
public enum EDateOP
{
    ED_INFO = 0,
    ED_ENTER_ROOM = 1,
    ED_SEND_LINK = 2,
    ED_READY = 3,
    ED_QUIT_ROOM = 4,
    ED_CHAT = 5,
    ED_BATTLE_OVER = 6,
    ED_SS_INFO = 100,
    ED_SS_ENTER_ROOM = 101,
    ED_SS_SEND_LINK = 102,
    ED_SS_READY = 103,
    ED_SS_QUIT_ROOM = 104,
    ED_SS_CHAT = 105,
    ED_SS_BATTLE_OVER = 106,
    ED_ERROR = 200,
}

/// <summary>How a player comes to a duel room.</summary>
public enum EDateEnter
{
    /// <summary>He only looks who is there.</summary>
    EDE_CHECK = 0,
    EDE_VIEW = 1,
    EDE_FIGHT = 2,
}

/// <summary>The state of somebody in a duel room.</summary>
public enum EDatePlayerState
{
    ED_STATE_WAIT = 0,
    ED_STATE_READY = 1,
    ED_STATE_FIGHT = 2,
}
