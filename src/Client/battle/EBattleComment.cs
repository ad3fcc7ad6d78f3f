namespace Client;

/// <summary>Whether comments drift over a replay.</summary>
public enum EBattleComment
{
    EBC_Open = 1,
    EBC_Close = 2,
}
