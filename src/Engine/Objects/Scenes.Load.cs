namespace Engine;

public static partial class Scenes
{
    private static readonly Dictionary<string, Action> _builders = new(StringComparer.OrdinalIgnoreCase);
    private static readonly Queue<SceneLoad> _loads = [];

    /// <summary>A scene has been switched in: its objects are made, none has had its first frame.</summary>
    public static event Action<string>? Loaded;

    /// <summary>Looks up a scene that no builder is registered for, before the open packs are asked.</summary>
    public static Func<string, Template?>? Source { get; set; }

    public static string Current { get; private set; } = "";

    public static SceneLook Look { get; set; } = new();

    public static void Register(string scene, Action builder) => _builders[scene] = builder;

    /// <summary>
    /// Gets the scene ready and switches it in at the start of a later frame.
    /// All objects that aren't kept end then.
    /// </summary>
    public static SceneLoad LoadAsync(string scene)
    {
        var load = new SceneLoad(scene);
        _loads.Enqueue(load);
        return load;
    }

    internal static void SwitchWhenLoaded()
    {
        if (!_loads.TryPeek(out var load))
        {
            return;
        }
        if (!load.Prepare())
        {
            return;
        }
        _loads.Dequeue();
        if (!_builders.TryGetValue(load.Scene, out var build) && load.Template is null)
        {
            EngineLog.Error($"There is no scene \"{load.Scene}\".");
            load.Finish(false);
            return;
        }
        foreach (var root in Roots.ToArray())
        {
            if (!root.Kept)
            {
                DestroyNow(root);
            }
        }
        Current = load.Scene;
        Look = new SceneLook();
        WalkAgents.Map = null;
        Safely.Run(build ?? load.Template!.MakeScene);
        load.Finish(true);
        Safely.Raise(Loaded, Current);
    }

    internal static void Forget()
    {
        _loads.Clear();
        Current = "";
        WalkAgents.Map = null;
        Look = new SceneLook();
    }

    internal static Template? FindTemplate(string scene) =>
        _builders.ContainsKey(scene) ? null : Source?.Invoke(scene) ?? (Template?)AssetPack.FindOpen(scene, typeof(Template));
}
