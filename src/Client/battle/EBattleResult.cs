namespace Client;

/// <summary>Who won a battle.</summary>
public enum EBattleResult
{
    BR_RedSideWin = 0,
    BR_BlueSideWin = 1,
    BR_None = 2,
}
