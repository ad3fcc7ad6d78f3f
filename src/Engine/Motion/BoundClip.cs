using System.Numerics;

namespace Engine;

/// <summary>
/// A clip's tracks with the objects they move.
/// Names are looked up once, and again when something they name has ended.
/// </summary>
internal sealed class BoundClip
{
    private readonly PoseClip _clip;
    private readonly Target[] _targets;

    private BoundClip(PoseClip clip, SceneObject root)
    {
        _clip = clip;
        _targets = Array.ConvertAll(clip.Tracks, track => Find(track, root));
    }

    private bool Stale
    {
        get
        {
            foreach (ref readonly var target in _targets.AsSpan())
            {
                if (target.Transform is { IsDestroyed: true } || target.Component is { IsDestroyed: true })
                {
                    return true;
                }
            }
            return false;
        }
    }

    /// <summary>The clip bound to that object; it is bound again only when it must be.</summary>
    public static BoundClip Of(PoseClip clip, SceneObject root, Dictionary<PoseClip, BoundClip> known)
    {
        if (!known.TryGetValue(clip, out var bound) || bound.Stale)
        {
            known[clip] = bound = new BoundClip(clip, root);
        }
        return bound;
    }

    /// <summary><paramref name="weight"/> below 1 mixes with the pose that is there.</summary>
    public void Apply(float time, float weight)
    {
        for (var i = 0; i < _targets.Length; i++)
        {
            var track = _clip.Tracks[i];
            ref readonly var target = ref _targets[i];
            if (track.Keys.Length == 0 || target.Transform is not { } t)
            {
                continue;
            }
            var value = track.At(time);
            switch (target.Kind)
            {
                case Kind.Position:
                    t.LocalPosition = Vector3.Lerp(t.LocalPosition, Three(value), weight);
                    break;
                case Kind.Scale:
                    t.LocalScale = Vector3.Lerp(t.LocalScale, Three(value), weight);
                    break;
                case Kind.Rotation:
                    t.LocalRotation = Turn(t, new Quaternion(value.X, value.Y, value.Z, value.W), weight);
                    break;
                case Kind.Euler:
                    t.LocalRotation = Turn(t, Geo.FromEuler(Three(value)), weight);
                    break;
                case Kind.Active:
                    t.Owner.SetActive(value.X >= 0.5f);
                    break;
                case Kind.Member:
                    target.Member!.Set(target.Component!, value);
                    break;
            }
        }
    }

    private static Quaternion Turn(Transform t, Quaternion to, float weight) =>
        weight >= 1 ? to : Quaternion.Slerp(t.LocalRotation, to, weight);

    private static Vector3 Three(Vector4 v) => new(v.X, v.Y, v.Z);

    private static Target Find(PoseTrack track, SceneObject root)
    {
        var transform = track.Path.Length == 0 ? root.Transform : root.Transform.FindChild(track.Path);
        if (transform is null)
        {
            return default;
        }
        var kind = track.Property switch
        {
            "position" => Kind.Position,
            "scale" => Kind.Scale,
            "rotation" => Kind.Rotation,
            "euler" => Kind.Euler,
            "active" => Kind.Active,
            _ => Kind.Member,
        };
        if (kind != Kind.Member)
        {
            return new Target(kind, transform, null, null);
        }
        var dot = track.Property.IndexOf('.');
        var component = dot < 0 ? null : transform.Owner.Get(track.Property[..dot]);
        var member = component is null ? null : NumberMember.Find(component.GetType(), track.Property[(dot + 1)..]);
        if (member is null)
        {
            EngineLog.Warning($"A clip moves \"{track.Property}\", which \"{transform}\" doesn't have.");
            return default;
        }
        return new Target(kind, transform, component, member);
    }

    private enum Kind { None, Position, Rotation, Euler, Scale, Active, Member }

    private readonly record struct Target(Kind Kind, Transform? Transform, Component? Component, NumberMember? Member);
}
