namespace Engine;

/// <summary>The few assets that come with the program itself, before any pack is open.</summary>
public static class BuiltIn
{
    private static readonly Dictionary<string, Asset> _all = new(StringComparer.OrdinalIgnoreCase);

    public static void Add(string path, Asset asset) => _all[path] = asset;

    /// <summary>By path without extension. Files in "builtin" of the package folder count too, as text.</summary>
    public static T? Load<T>(string path) where T : Asset => (T?)Load(path, typeof(T));

    internal static Asset? Load(string path, Type type)
    {
        if (_all.TryGetValue(path, out var known) && known != null)
        {
            return type.IsInstanceOfType(known) ? known : null;
        }
        if (type == typeof(Template))
        {
            return Templates.Find(path);
        }
        if (type != typeof(TextAsset) || FindFile(path) is not { } file)
        {
            return null;
        }
        return new TextAsset(File.ReadAllBytes(file)) { Name = Path.GetFileNameWithoutExtension(file) };
    }

    private static string? FindFile(string path)
    {
        var folder = Path.Combine(Device.PackageFolder, "builtin", Path.GetDirectoryName(path) ?? "");
        return Directory.Exists(folder) ? Directory.EnumerateFiles(folder, Path.GetFileName(path) + ".*").FirstOrDefault() : null;
    }
}
