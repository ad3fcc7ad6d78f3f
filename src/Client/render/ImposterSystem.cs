using Engine;

namespace Client;

/// <summary>Draws the crowds of a siege: all soldiers of a kind in one piece, near ones as models and far ones as pictures.</summary>
public class ImposterSystem
{
    private static ImposterSystem? _instance;

    public List<ImposterPoolItem> m_imposterPool = [];

    private readonly Dictionary<string, Crowd> _crowds = [];
    private readonly Dictionary<Crowd, Stack<int>> _free = [];
    private SceneObject? _root;

    /// <summary>Where the light comes from, in degrees.</summary>
    public float ShadowAngle { get; private set; }

    public static ImposterSystem getInstance() => _instance ??= new ImposterSystem();

    public static void ReleaseInstance()
    {
        _instance?.ReleaseResource();
        _instance = null;
    }

    /// <summary>Makes ready to draw what the pool list names. Every soldier throws a real shadow, so the shadows need no pool.</summary>
    public void Init(int shadowPoolSize)
    {
        ReleaseResource();
        _root = new SceneObject("LOD0_Root");
        foreach (var item in m_imposterPool)
        {
            if (item.m_lod0Prefab.OrNull()?.GetBelow<BakedDrawable>(true) is not { Model: not null } soldier)
            {
                DebugEx.LogError("no soldier model for the crowd " + item.m_name);
                continue;
            }

            var crowd = new SceneObject(item.m_name, _root.Transform).Add<Crowd>();
            (crowd.Model, crowd.SharedMaterials) = (soldier.Model, soldier.SharedMaterials);
            _crowds[item.m_name] = crowd;
            _free[crowd] = [];
        }
    }

    public void SetShadowAngle(float angle) => ShadowAngle = angle;

    /// <summary>The camera itself leaves out what it doesn't see and chooses the detail; animations go on with the frames.</summary>
    public void Update(float delta)
    {
    }

    public Dictionary<string, float>? FindAnimInfo(string name) => m_imposterPool.Find(item => item.m_name == name)?.m_animStates;

    public void ReleaseResource()
    {
        Scenes.Destroy(_root);
        _root = null;
        _crowds.Clear();
        _free.Clear();
    }

    internal Crowd? CrowdOf(string name) => _crowds.GetValueOrDefault(name).OrNull();

    internal int Take(Crowd crowd) => _free.TryGetValue(crowd, out var free) && free.TryPop(out var index) ? index : crowd.Add(default);

    internal void Return(Crowd? crowd, int index)
    {
        if (crowd.OrNull() is { } live && _free.TryGetValue(live, out var free))
        {
            live.Units[index].Hidden = true;
            free.Push(index);
        }
    }
}
