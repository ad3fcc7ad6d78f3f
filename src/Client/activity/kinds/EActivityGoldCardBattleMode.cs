namespace Client;

/// <summary>How hard a general is fought for.</summary>
public enum EActivityGoldCardBattleMode
{
    BM_Easy = 0,
    BM_Medium = 1,
    BM_Hard = 2,
}
