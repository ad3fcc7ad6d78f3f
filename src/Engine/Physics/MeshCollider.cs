using System.Numerics;

namespace Engine;

/// <summary>Ground and other surfaces: rays hit the front of its triangles. It can't be a trigger.</summary>
public sealed class MeshCollider : Collider
{
    [Layout(Optional = true)]
    public Mesh? Mesh { get; set; }

    public override Bounds WorldBounds => (Mesh == null ? default : Mesh.Bounds).Moved(Transform.ToWorld);

    internal override bool Meets(in Ray ray, float length, out float distance)
    {
        distance = float.PositiveInfinity;
        if (Mesh == null)
        {
            return false;
        }
        var toLocal = Transform.ToLocal;
        var start = Vector3.Transform(ray.Origin, toLocal);
        var way = Vector3.TransformNormal(ray.Direction, toLocal);
        var points = Mesh.Points;
        var triangles = Mesh.Triangles;
        for (var i = 0; i + 2 < triangles.Length; i += 3)
        {
            var a = points[triangles[i]];
            var ab = points[triangles[i + 1]] - a;
            var ac = points[triangles[i + 2]] - a;
            var normal = Vector3.Cross(ab, ac);
            var slope = -Vector3.Dot(way, normal);
            if (slope <= 0)
            {
                continue;
            }
            var to = start - a;
            var t = Vector3.Dot(to, normal) / slope;
            var turned = Vector3.Cross(to, way);
            var v = Vector3.Dot(ac, turned) / slope;
            var w = -Vector3.Dot(ab, turned) / slope;
            if (t >= 0 && t < distance && v >= 0 && w >= 0 && v + w <= 1)
            {
                distance = t;
            }
        }
        return float.IsFinite(distance) && distance <= length;
    }

    internal override Vector3 Furthest(Vector3 way) => WorldBounds.Centre;
}
