namespace Shared;

/// <summary>The resources of the country war as kinds of rewards.</summary>
public enum ECCRewardGroup
{
    E_CC_RG_TIE = 1000,
    E_CC_RG_MU = 1001,
    E_CC_RG_SHI = 1002,
    E_CC_RG_ATTACK_BINGLI = 1003,
    E_CC_RG_DEFENCE_BINGLI = 1004,
    E_CC_RG_BASE_BINGLI = 1005,
}
