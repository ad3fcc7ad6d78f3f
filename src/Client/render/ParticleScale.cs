using Engine;

namespace Client;

/// <summary>Scales the particles of an effect, which keep their size when the object is scaled.</summary>
public class ParticleScale : Component
{
    [Layout(Optional = true)] public float Scale = 1;
    [Layout(Optional = true)] public bool ScalingWithParentLocalScale;

    private float _applied = 1;

    protected override void OnSwitchedOn() => Apply();

    protected override void OnEveryFrame() => Apply();

    private void Apply()
    {
        var wanted = Scale * (ScalingWithParentLocalScale ? Transform.Parent?.LocalScale.X ?? 1 : 1);
        if (wanted <= 0 || wanted == _applied)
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
            emitter.Pull *= change;
        }
    }
}
