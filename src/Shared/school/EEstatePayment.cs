namespace Shared;

/// <summary>With what a building of the estates is paid for.</summary>
public enum EEstatePayment
{
    Souls = 1,
    Money = 2,
}
