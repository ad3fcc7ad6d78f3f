namespace Shared;

/// <summary>What becomes of a battle that was broken off.</summary>
public enum EBattleRestart
{
    Continue = 1,
    Abandon = 2,
}
