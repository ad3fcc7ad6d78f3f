namespace Shared;

/// <summary>The places in LimitAsset.IntFlag.</summary>
public enum ELimitIntIndex
{
    LII_TroopCount = 0,
    LII_CardUpgrade = 1,
}
