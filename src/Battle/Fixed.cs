namespace Battle;

/// <summary>
/// Whole-number arithmetic, so that every machine fights the same battle:
/// amounts in thousandths, rates in ten-thousandths.
/// </summary>
public static class Fixed
{
    public const long Unit = 1000;
    public const long One = 10000;

    // Far above any real army, low enough that no product leaves the range.
    private const double HighestInput = 1e8;
    private const long Highest = 100_000_000_000_000;

    public static long Amount(float value) => Round(value, Unit);

    public static long Rate(float value) => Round(value, One);

    public static float Read(long amount) => (float)(amount / 1000.0);

    public static long Times(long amount, long rate)
    {
        const long half = 1L << 39;
        const long quarter = 1L << 22;
        if ((ulong)(amount + half) < 2 * half && (ulong)(rate + quarter) < 2 * quarter)
        {
            return amount * rate / One;
        }

        var product = (Int128)amount * rate / One;
        return product > Highest ? Highest : product < -Highest ? -Highest : (long)product;
    }

    /// <summary>The part as a rate of the whole; 0 if there is no whole.</summary>
    public static long Share(long part, long whole) => whole <= 0 ? 0 : part * One / whole;

    public static long Distance(long dx, long dy) => Root((dx * dx) + (dy * dy));

    public static long Root(long square)
    {
        if (square <= 0)
        {
            return 0;
        }

        // Math.Sqrt may be off by one; the loops correct it.
        var root = (long)Math.Sqrt(square);
        while (root * root > square)
        {
            root--;
        }

        while ((root + 1) * (root + 1) <= square)
        {
            root++;
        }

        return root;
    }

    private static long Round(float value, long scale) =>
        float.IsNaN(value)
            ? 0
            : (long)Math.Round(Math.Clamp(value, -HighestInput, HighestInput) * scale, MidpointRounding.AwayFromZero);
}
