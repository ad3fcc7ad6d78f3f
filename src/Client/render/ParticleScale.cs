using Engine;

namespace Client;

/// <summary>Scales the particles of an effect, and with them how fast and how far they fly.</summary>
public class ParticleScale : Component
{
    [Layout(Optional = true)] public float Scale = 1;

    /// <summary>Without it they keep their size when the parent is scaled.</summary>
    [Layout(Optional = true)] public bool ScalingWithParentLocalScale;

    private float _applied = 1;

    protected override void OnEveryFrame()
    {
        var wanted = Scale / (ScalingWithParentLocalScale ? 1 : Transform.Parent?.LocalScale.Y ?? 1);
        if (wanted <= 0 || wanted == _applied || !float.IsFinite(wanted))
        {
            return;
        }

        var change = wanted / _applied;
        _applied = wanted;
        foreach (var emitter in Owner.GetAllBelow<Emitter>(true))
        {
            emitter.Size *= change;
            emitter.Speed *= change;
            emitter.ShapeSize *= change;
            emitter.Drift *= change;
            emitter.Pull *= change;
            emitter.Turbulence *= change;
        }
    }
}
