using System.Globalization;

namespace Client;

/// <summary>
/// Fills texts for the player. Whole numbers get their separators; "{0:D}" leaves them out where a number only names something,
/// and "{0:point|points}" is the word for one or for any other number.
/// </summary>
internal sealed class TextFormat : IFormatProvider, ICustomFormatter
{
    private const string Name = "D";

    private static readonly TextFormat _instance = new();

    public static string Fill(string text, params object?[] values) => string.Format(_instance, text, values);

    public object? GetFormat(Type? formatType) =>
        formatType == typeof(ICustomFormatter) ? this : CultureInfo.CurrentCulture.GetFormat(formatType!);

    public string Format(string? format, object? arg, IFormatProvider? formatProvider) =>
        format == Name ? $"{arg}"
        : format?.Split('|') is [var one, var many] ? $"{arg}" == "1" ? one : many
        : string.IsNullOrEmpty(format) && IsWhole(arg) ? $"{arg:#,##0}"
        : arg is IFormattable value ? value.ToString(format, CultureInfo.CurrentCulture)
        : $"{arg}";

    // Scripts have no other numbers than doubles.
    private static bool IsWhole(object? value) =>
        value is int or uint or long or ulong || (value is double number && number == Math.Floor(number))
            || (value is float single && single == MathF.Floor(single));
}
