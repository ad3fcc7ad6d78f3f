namespace Shared;

/// <summary>What pays for a building of the estates.</summary>
public enum EEstatePayment
{
    Souls = 1,
    Money = 2,
}
