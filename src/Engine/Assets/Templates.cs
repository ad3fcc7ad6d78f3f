namespace Engine;

/// <summary>Templates that are written in code, by path.</summary>
public static class Templates
{
    private static readonly Dictionary<string, Template> _all = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The copies are named after the last part of the path.</summary>
    public static void Register(string path, Action<SceneObject> build) =>
        _all[path] = new Template(path[(path.LastIndexOf('/') + 1)..], build);

    public static Template? Find(string path) => _all.GetValueOrDefault(path);
}
