using System.Numerics;

namespace Engine;

/// <summary>A box in the object's own space.</summary>
public sealed class BoxCollider : Collider
{
    [Layout(Optional = true)]
    public Vector3 Centre { get; set; }

    [Layout(Optional = true)]
    public Vector3 Size { get; set; } = Vector3.One;

    public override Bounds WorldBounds => new Bounds(Centre, Vector3.Abs(Size)).Moved(Transform.ToWorld);

    internal override bool Meets(in Ray ray, float length, out float distance)
    {
        distance = 0;
        var toLocal = Transform.ToLocal;
        var start = Vector3.Transform(ray.Origin, toLocal) - Centre;
        // Not made to length 1, so distances stay those of the world.
        var way = Vector3.TransformNormal(ray.Direction, toLocal);
        var half = Vector3.Abs(Size) / 2;
        float enter = float.NegativeInfinity, leave = float.PositiveInfinity;
        for (var axis = 0; axis < 3; axis++)
        {
            if (MathF.Abs(way[axis]) < 1e-12f)
            {
                if (MathF.Abs(start[axis]) > half[axis])
                {
                    return false;
                }
                continue;
            }
            var a = (-half[axis] - start[axis]) / way[axis];
            var b = (half[axis] - start[axis]) / way[axis];
            enter = MathF.Max(enter, MathF.Min(a, b));
            leave = MathF.Min(leave, MathF.Max(a, b));
        }
        distance = enter;
        return enter <= leave && enter >= 0 && enter <= length && toLocal != default;
    }

    internal override Vector3 Furthest(Vector3 way)
    {
        var m = Transform.ToWorld;
        var half = Size / 2;
        var corner = Centre;
        corner.X += Vector3.Dot(way, new Vector3(m.M11, m.M12, m.M13)) < 0 ? -half.X : half.X;
        corner.Y += Vector3.Dot(way, new Vector3(m.M21, m.M22, m.M23)) < 0 ? -half.Y : half.Y;
        corner.Z += Vector3.Dot(way, new Vector3(m.M31, m.M32, m.M33)) < 0 ? -half.Z : half.Z;
        return Vector3.Transform(corner, m);
    }
}
