namespace Shared;

/// <summary>The key of the text bundles: a setting of the deployment that is built into the package.</summary>
public static class TextKey
{
    public const string FileName = "TextKey.txt";

    /// <summary>Names the key when the content is made. Without it the build makes one up and keeps it.</summary>
    public const string Variable = "TEXT_KEY";

    public static TextCipher OpenCipher(string builtIn) => new(File.ReadAllText(Path.Combine(builtIn, FileName)));
}
