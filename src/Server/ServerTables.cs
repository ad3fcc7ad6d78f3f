using Shared;

namespace Server;

/// <summary>The game-design tables as the game itself has them.</summary>
public static class ServerTables
{
    private static readonly Lazy<Func<string, byte[]?>> source = new(Find);

    public static byte[]? Read(string file) => source.Value(file);

    // A checkout whose content was never made has only the sources.
    private static Func<string, byte[]?> Find()
    {
        if (!File.Exists(Path.Combine(PlayFolder.Bundles, TextBundles.Tables)))
        {
            return file => Path.Combine(PlayFolder.Checkout, "content", "tables", file) is var path && File.Exists(path) ? File.ReadAllBytes(path) : null;
        }

        var bundle = TextBundles.Open(TextBundles.Tables, "en");
        return bundle.Read;
    }
}
