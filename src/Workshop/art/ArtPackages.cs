using System.Reflection;

namespace Workshop;

/// <summary>The freely licensed packages (glyphs, typefaces, SoundFont) that the build has restored.</summary>
public static class ArtPackages
{
    static readonly string Folder = typeof(ArtPackages).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
        .First(entry => entry.Key == "ArtPackages").Value!;

    public static string File(string path) => Path.Combine(Folder, "node_modules", path);
}
