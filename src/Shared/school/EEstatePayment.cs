namespace Shared;

/// <summary>What a building of the estates is paid with.</summary>
public enum EEstatePayment
{
    Souls = 1,
    Money = 2,
}
