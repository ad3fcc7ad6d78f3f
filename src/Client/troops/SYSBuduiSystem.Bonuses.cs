namespace Client;

/// <summary>What followers and weapon add to a commander.</summary>
public partial class SYSBuduiSystem
{
    public bool GetCardAttrs(int guid, List<int> kAttrs) => false;
    public int GetWarriorAbility(int guid, ECardAbility eAbility) => 0;

    public bool GetCardRetinueWeaponBonus(int nGuid, Card? kCard, ECardAbility eAbility, bool bCurrent, out float fBonus)
    {
        fBonus = 0;
        return false;
    }
}
