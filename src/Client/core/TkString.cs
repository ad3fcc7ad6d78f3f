namespace Client;

/// <summary>Prefixes, suffixes, joined lists and tokens of texts.</summary>
public static class TkString
{
    public static string GetFromPrefix(string str, string prefix, bool ignoreCase) =>
        str.StartsWith(prefix, Comparison(ignoreCase)) ? str[prefix.Length..] : "";

    public static string GetFromSuffix(string str, string suffix, bool ignoreCase) =>
        str.EndsWith(suffix, Comparison(ignoreCase)) ? str[..^suffix.Length] : "";

    public static string FromArray(string[]? arr, string seperator) => arr is null ? "" : string.Join(seperator, arr);

    public static string FromList(List<string>? list, string seperator) => list is null ? "" : string.Join(seperator, list);

    public static string? GetToken(string? str, int index, params char[] separator) =>
        str?.Split(separator).ElementAtOrDefault(index);

    public static string? Reverse(string? s)
    {
        if (s is null)
        {
            return null;
        }

        char[] letters = s.ToCharArray();
        Array.Reverse(letters);
        return new string(letters);
    }

    internal static StringComparison Comparison(bool ignoreCase) =>
        ignoreCase ? StringComparison.CurrentCultureIgnoreCase : StringComparison.CurrentCulture;
}
