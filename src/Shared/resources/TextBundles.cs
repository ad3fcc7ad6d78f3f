namespace Shared;

/// <summary>Names and finds the text bundles.</summary>
public static class TextBundles
{
    public const string Tables = "csv.uab";
    public const string Settings = "ini.uab";
    public const string Scripts = "lua.uab";

    /// <summary>Whether a file has the name of a text bundle, for all languages or for one.</summary>
    public static bool Names(string file) => new[] { Tables, Settings, Scripts }.Contains(
        Path.GetFileNameWithoutExtension(file).Split('@')[0] + Path.GetExtension(file), StringComparer.OrdinalIgnoreCase);

    /// <summary>A bundle for one language: "csv@zh_cn.uab". The first language's has the plain name.</summary>
    public static string VariantName(string bundle, string language) =>
        $"{Path.GetFileNameWithoutExtension(bundle)}@{language.ToLowerInvariant()}{Path.GetExtension(bundle)}";

    /// <summary>The language whose texts its speakers get: there are no texts in traditional Chinese characters.</summary>
    public static string Readable(string language) => language == "zh_TW" ? "zh_CN" : language;

    /// <summary>The file that serves the language: its own if there is one.</summary>
    /// <param name="isListed">Whether a language's own file still counts; an update may bring one for all in its place.</param>
    public static string FileOf(string folder, string bundle, string language, Func<string, bool>? isListed = null)
    {
        string[] own = [VariantName(bundle, language), VariantName(bundle, Readable(language))];
        return Path.Combine(folder, own.FirstOrDefault(name =>
            File.Exists(Path.Combine(folder, name)) && isListed?.Invoke(name) != false) ?? bundle);
    }

    /// <summary>Opens a bundle of this checkout's content.</summary>
    public static TextBundleReader Open(string bundle, string language) =>
        new(FileOf(PlayFolder.Bundles, bundle, language), TextKey.OpenCipher(PlayFolder.BuiltIn));
}
