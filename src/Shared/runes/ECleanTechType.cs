namespace Shared;

/// <summary>What a reset of the soldier tech is paid with.</summary>
public enum ECleanTechType
{
    CTT_Money = 1,
    CTT_CardSoul = 2,
}
