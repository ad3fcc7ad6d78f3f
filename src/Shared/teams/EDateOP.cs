namespace Shared;

/// <summary>What a player asks of a duel room.</summary>
public enum EDateOP
{
    ED_INFO = 0,
    ED_ENTER_ROOM = 1,
    ED_SEND_LINK = 2,
    ED_READY = 3,
    ED_QUIT_ROOM = 4,
    ED_CHAT = 5,
    ED_BATTLE_OVER = 6,
}
