namespace Client;

/// <summary>From which distances a boss makes ready to attack, and gives up on it.</summary>
public static class BossConfig
{
    public static float ms_fDistEnterAttackPrepare = 5;
    public static float ms_fDistExitAttackPrepare = 6;
}
