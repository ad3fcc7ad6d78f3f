using System.Numerics;
using Engine;
using TVG;

namespace Client;

/// <summary>The effect objects of a pool by their paths, each in a holder of its own. One that is switched off is free.</summary>
public sealed class EffectStock(string holderName)
{
    /// <summary>Effects on a warrior stand a little over the grass.</summary>
    public static readonly Vector3 Lift = new(0, .5f, 0);

    private readonly Dictionary<string, List<SceneObject>> _made = [];

    public int Count { get; private set; }

    /// <summary>Plays an effect from its beginning.</summary>
    public static void Start(SceneObject effect, bool mute)
    {
        effect.SetActive(true);
        Sounds.Start(effect, mute);
        MotorTools.StartParticleEmitters(effect);
        MotorTools.ReplayAnimatioinForwards(effect, 1);
    }

    /// <summary>Made when none is free; nothing for a path that doesn't load.</summary>
    public SceneObject? Free(string path)
    {
        if (_made.GetValueOrDefault(path)?.FindLast(effect => effect != null && !effect.Active) is { } free)
        {
            return free;
        }

        if (path.Length < 2 || ResourceMgr.SyncLoadResource(path, true, false) is not { } made)
        {
            return null;
        }

        made.Transform.SetParent(new SceneObject(holderName).Transform);
        Return(path, made);
        return made;
    }

    public void Return(string path, SceneObject effect)
    {
        effect.SetActive(false);
        _made.TryAdd(path, []);
        if (!_made[path].Contains(effect))
        {
            _made[path].Add(effect);
            Count++;
        }
    }

    public void DestroyAll()
    {
        foreach (var effect in _made.Values.SelectMany(effects => effects))
        {
            Scenes.Destroy(effect.OrNull()?.Transform.Parent?.Owner);
        }

        _made.Clear();
    }
}
