namespace Client;

/// <summary>Which plan defends a battle type.</summary>
public class DefendTroopInfo
{
    public int nIndex;
    public int nBattleType;
    public int nUsingPlan;

    /// <summary>The system that must be open.</summary>
    public int nSyslimt;
    public string strName = "";
}
