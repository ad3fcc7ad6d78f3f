namespace Shared;

/// <summary>The offices of a country.</summary>
public enum ECCOfficer
{
    E_CC_OFFICER_NONE = 0,
    E_CC_OFFICER_KING = 1,
    E_CC_OFFICER_MINISTER = 2,
    E_CC_OFFICER_COMMANDER = 3,
}
