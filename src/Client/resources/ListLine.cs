using System.Globalization;

namespace TVG;

/// <summary>What the lines of the code list and the bundle list share.</summary>
internal static class ListLine
{
    public static string[]? Split(string line, int required, string kind)
    {
        var parts = line.Split('|');
        if (parts.Length == required)
        {
            return parts;
        }

        Log.LogError($"{kind} Item length mismatch, required [{required}], current [{parts.Length}], line content [{line}]");
        return null;
    }

    public static uint Unsigned(string text) => uint.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

    public static int Int(string text) => int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

    public static long Long(string text) => long.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

    /// <summary>
    /// Passes a file name on. Lists come from outside, and a name in them must not lead out of the bundle folder.
    /// </summary>
    public static string FileName(string name)
    {
        var isInside = name.Length > 0
            && !name.AsSpan().ContainsAny("\\:\0")
            && name.Split('/').All(part => part.Trim() is not ("" or "." or ".."));
        return isInside ? name : throw new FormatException($"Not a file name below the bundle folder: {name}");
    }
}
