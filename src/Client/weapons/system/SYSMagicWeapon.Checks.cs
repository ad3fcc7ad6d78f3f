namespace Client;

/// <summary>Whether an operation applies to a weapon, and whether the player could pay for it now.</summary>
public partial class SYSMagicWeapon
{
    public bool CheckCondition(int nOperation, int nGuid) => false;
    public bool CanFuse(int nGuid) => false;
    public bool CanRecast(int nGuid) => false;
    public bool CanUpgrade(int nGuid) => false;
    public bool CanSmelt(int nGuid) => false;
    public bool CanAwake(int nGuid) => false;
    public bool CanForge(int nGuid) => false;
    public bool CanResonate(int nGuid) => false;
}
