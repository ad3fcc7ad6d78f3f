namespace Client;

/// <summary>Holds the siege that is being fought.</summary>
public class CupCountryInstance : Singleton<CupCountryInstance>
{
    public CupCountryBattlefield? BattleField { get; set; }
}
