namespace Shared;

/// <summary>The siege engines.</summary>
public enum eCCQixieType
{
    E_CC_QX_YUNTI = 0,
    E_CC_QX_TOUSHI = 1,
    E_CC_QX_CHONGCHE = 2,
    E_CC_QX_COUNT = 3,
}
