namespace Shared;

/// <summary>How a weapon is enhanced.</summary>
public enum EWeaponUpgrade
{
    Plain = 0,

    /// <summary>For a higher price a failure costs no levels.</summary>
    Guarded = 1,
}
