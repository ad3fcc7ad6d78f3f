using System.Numerics;

namespace Engine;

/// <summary>Leaves out the figures that aren't seen, and finds pose and detail of the others.</summary>
public static class CrowdPlacing
{
    /// <summary>How much of <see cref="FlatFrom"/> counts at each quality level.</summary>
    private static readonly float[] _reach = [0.5f, 0.8f, 1.2f, 2];

    /// <summary>From about this distance on, figures of the usual size are drawn as flat pictures.</summary>
    public static float FlatFrom { get; set; } = 34;

    /// <summary>The sun's picture gets only the models: flat figures lay their shadows on the ground themselves.</summary>
    internal static void Fill(
        CrowdBatch batch, ReadOnlySpan<CrowdUnit> units, CameraView view, bool forShadows, bool castsShadow, float? flatFrom)
    {
        var model = batch.Model;
        var radius = model.Mesh.Bounds.Extents.Length() + model.Mesh.Bounds.Centre.Length();
        var limit = view.Flat
            ? float.PositiveInfinity
            : (flatFrom ?? FlatFrom) * _reach[Math.Clamp(Quality.Level, 0, _reach.Length - 1)];
        var frustum = forShadows ? view.ShadowFrustum : view.Frustum;
        var lamps = !forShadows && view.SeenLamps > 0;
        foreach (ref readonly var unit in units)
        {
            var far = !unit.AlwaysModel
                && Vector3.DistanceSquared(unit.Position, view.Position) > limit * limit * unit.Scale * unit.Scale;
            if (unit.Hidden || (far && forShadows) || !frustum.Sees(unit.Position, radius * unit.Scale))
            {
                continue;
            }
            ref var to = ref batch.Add(far);
            to.Position = unit.Position;
            to.Yaw = unit.Yaw;
            to.Scale = unit.Scale;
            to.Colour = unit.Colour;
            to.CastsShadow = castsShadow;
            to.Lamps = lamps ? Lamp.LightAt(unit.Position + Vector3.UnitY * unit.Scale, view) : default;
            Pose(model, unit, ref to);
        }
    }

    internal static void Pose(BakedModel model, in CrowdUnit unit, ref CrowdInstance to)
    {
        Pose(model.Clips[unit.Clip], unit.Time * model.PosesPerSecond, ref to);
        if (unit.Fade > 0)
        {
            // There is room for two poses: the nearest one of each clip.
            to.Pose1 = to.Blend < 0.5f ? to.Pose0 : to.Pose1;
            to.Pose0 = NearestPose(model.Clips[unit.FadeClip], unit.FadeTime * model.PosesPerSecond);
            to.Blend = 1 - unit.Fade;
        }
    }

    private static float NearestPose(in BakedClip clip, float at)
    {
        CrowdInstance found = default;
        Pose(clip, at, ref found);
        return found.Blend < 0.5f ? found.Pose0 : found.Pose1;
    }

    private static void Pose(in BakedClip clip, float at, ref CrowdInstance to)
    {
        if (clip.Loop)
        {
            at -= MathF.Floor(at / clip.Poses) * clip.Poses;
        }
        else
        {
            at = Math.Clamp(at, 0, clip.Poses - 1);
        }
        var pose = Math.Min((int)at, clip.Poses - 1);
        var next = pose + 1 < clip.Poses ? pose + 1 : clip.Loop ? 0 : pose;
        to.Pose0 = clip.FirstPose + pose;
        to.Pose1 = clip.FirstPose + next;
        to.Blend = at - pose;
    }
}
