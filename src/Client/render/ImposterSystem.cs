using Engine;
using Shared;

namespace Client;

/// <summary>
/// Draws the crowds of a siege: all soldiers of a kind and side in one piece,
/// near ones as models and far ones as pictures.
/// </summary>
public class ImposterSystem
{
    private static ImposterSystem? _instance;

    public List<ImposterPoolItem> m_imposterPool = [];

    private readonly Dictionary<(string Name, bool IsRed), Crowd> _crowds = [];
    private readonly Dictionary<Crowd, Stack<int>> _free = [];
    private readonly Dictionary<Crowd, Crowd> _standards = [];
    private readonly List<ImposterUnitGroup> _groups = [];
    private SceneObject? _root;

    /// <summary>Where the light comes from, in degrees. The shadows themselves follow the scene's sun.</summary>
    public float ShadowAngle { get; private set; }

    public static ImposterSystem getInstance() => _instance ??= new ImposterSystem();

    public static void ReleaseInstance()
    {
        _instance?.ReleaseResource();
        _instance = null;
    }

    /// <summary>
    /// Makes ready to draw what the pool list names.
    /// Crowds grow as needed and every soldier throws a shadow, so no size limits them.
    /// </summary>
    public void Init(int shadowPoolSize)
    {
        ReleaseResource();
        _root = new SceneObject("LOD0_Root");
        foreach (var item in m_imposterPool)
        {
            if (item.m_lod0Prefab.OrNull()?.GetBelow<BakedDrawable>(true)
                is not { Model: { } model, SharedMaterial: { } material })
            {
                DebugEx.LogError("no soldier model for the crowd " + item.m_name);
                continue;
            }

            foreach (var side in (ESide[])[ESide.SIDE_Red, ESide.SIDE_Blue])
            {
                var crowd = new SceneObject($"{item.m_name}_{side}", _root.Transform).Add<Crowd>();
                (crowd.Model, crowd.SharedMaterial) = (model, MaterialCache.Of(material, side));
                crowd.FlatFrom = item.m_lodDistance > 0 ? item.m_lodDistance : null;
                _crowds[(item.m_name, side == ESide.SIDE_Red)] = crowd;
                _free[crowd] = [];
                if (item.Standard.OrNull()?.GetBelow<BakedDrawable>(true) is { Model: { } cloth, SharedMaterial: { } dye })
                {
                    var standards = _standards[crowd] =
                        new SceneObject($"{item.m_name}_{side}_standards", _root.Transform).Add<Crowd>();
                    (standards.Model, standards.SharedMaterial) = (cloth, MaterialCache.Of(dye, side));
                    _free[standards] = [];
                }
            }
        }
    }

    public void SetShadowAngle(float angle) => ShadowAngle = angle;

    /// <summary>
    /// Moves the soldiers' animations on and hands them to the camera,
    /// which leaves out what it doesn't see and chooses the detail.
    /// </summary>
    public void Update(float delta)
    {
        foreach (var group in _groups)
        {
            group.Show(delta);
        }
    }

    public Dictionary<string, float>? FindAnimInfo(string name) => m_imposterPool.Find(item => item.m_name == name)?.m_animStates;

    public void ReleaseResource()
    {
        Scenes.Destroy(_root);
        _root = null;
        _crowds.Clear();
        _standards.Clear();
        _free.Clear();
        _groups.Clear();
    }

    /// <summary>Answers the crowd that draws the group from now on, or null when there is none of that name.</summary>
    internal Crowd? Join(ImposterUnitGroup group, string name, ESide side)
    {
        var crowd = _crowds.GetValueOrDefault((name, side == ESide.SIDE_Red)).OrNull();
        if (crowd != null)
        {
            _groups.Add(group);
        }

        return crowd;
    }

    internal Crowd? StandardsOf(Crowd? crowd) => crowd is null ? null : _standards.GetValueOrDefault(crowd).OrNull();

    internal void Leave(ImposterUnitGroup group) => _groups.Remove(group);

    internal int Take(Crowd crowd) =>
        _free.TryGetValue(crowd, out var free) && free.TryPop(out var index) ? index : crowd.Add(new CrowdUnit { Hidden = true });

    internal void Return(Crowd? crowd, int index)
    {
        if (crowd.OrNull() is { } live && _free.TryGetValue(live, out var free))
        {
            live.Units[index].Hidden = true;
            free.Push(index);
        }
    }
}
