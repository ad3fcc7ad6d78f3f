using System.Globalization;

namespace Client;

/// <summary>Numbers that are written in pictures of digits look as those on labels do.</summary>
internal static class DigitSprites
{
    private const string Separator = "Comma";

    /// <summary>The sprite of every sign, from the left.</summary>
    /// <param name="set">What the names of its digits begin with.</param>
    public static List<string> Of(string set, long number) =>
        [.. number.ToString("N0", CultureInfo.InvariantCulture).Select(sign => set + (sign == ',' ? Separator : sign))];

    public static bool IsSeparator(string sprite) => sprite.EndsWith(Separator, StringComparison.Ordinal);
}
