using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>Whoever flat figures turn to: a camera, or the sun when it throws their shadows.</summary>
internal readonly record struct Onlooker(Vector3 Place, Vector3 Right, Vector3 Up)
{
    private const float FarAway = 1e4f;

    public static Onlooker Eye(CameraView view) => new(view.Position, view.Right, view.Up);

    public static Onlooker Sun(CameraView view)
    {
        var m = view.ShadowView;
        return new(
            view.Position - (Vector3.Normalize(view.Look.SunDirection) * FarAway),
            Vector3.Normalize(new(m.M11, m.M21, m.M31)),
            Vector3.Normalize(new(m.M12, m.M22, m.M32)));
    }
}
