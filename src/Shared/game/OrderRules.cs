namespace Shared;

/// <summary>What both ends know about military orders.</summary>
public static class OrderRules
{
    /// <summary>Seconds until an order comes back.</summary>
    public const int SecondsEach = 480;
}
