namespace Client;

/// <summary>The player's own part in the great battle.</summary>
public class YellowBattlePlayerInfo
{
    public const int MaxFatigue = 100;

    public int m_nKillWarriors;

    /// <summary>Strength: 100 is full.</summary>
    public int m_nFatigue;

    private int _restsUntil;

    /// <summary>Seconds of forced rest. It ends when the server says 0; until then at least one is left.</summary>
    public int m_fLeftRestTime
    {
        get => _restsUntil == 0 ? 0 : Math.Max(1, _restsUntil - UT_TimeSystem.Now);
        set => _restsUntil = value == 0 ? 0 : UT_TimeSystem.Now + value;
    }
}

/// <summary>One row of a ranking.</summary>
public class RewardPlayerInfo
{
    public string m_sName = "";
    public int m_nKilledWarriors;
}

/// <summary>The player's guild in the ranking; without a name there is none.</summary>
public class RewardGuildInfo
{
    public int rank;
    public string m_sName = "";
    public int m_nKilledWarriors;

    /// <summary>Members who took part.</summary>
    public int m_nJoinCount;
}
