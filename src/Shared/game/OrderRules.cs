namespace Shared;

/// <summary>What both ends know about military orders.</summary>
public static class OrderRules
{
    /// <summary>An order comes back in so many seconds.</summary>
    public const int SecondsEach = 480;
}
