using System.Numerics;

namespace Engine;

/// <summary>The space that a camera sees, as six planes that face inwards.</summary>
public sealed class Frustum
{
    private readonly Vector4[] _planes = new Vector4[6];

    /// <summary>The planes' space is that from which the matrix leads.</summary>
    public void Set(in Matrix4x4 m)
    {
        var x = new Vector4(m.M11, m.M21, m.M31, m.M41);
        var y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        var z = new Vector4(m.M13, m.M23, m.M33, m.M43);
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        Put(0, w + x);
        Put(1, w - x);
        Put(2, w + y);
        Put(3, w - y);
        Put(4, z);
        Put(5, w - z);
    }

    /// <summary>May answer true for a box just outside a corner.</summary>
    public bool Sees(in Bounds box)
    {
        var half = box.Extents;
        foreach (ref readonly var p in _planes.AsSpan())
        {
            var normal = new Vector3(p.X, p.Y, p.Z);
            if (Vector3.Dot(normal, box.Centre) + p.W + Vector3.Dot(Vector3.Abs(normal), half) < 0)
            {
                return false;
            }
        }
        return true;
    }

    public bool Sees(Vector3 centre, float radius)
    {
        foreach (ref readonly var p in _planes.AsSpan())
        {
            if (p.X * centre.X + p.Y * centre.Y + p.Z * centre.Z + p.W < -radius)
            {
                return false;
            }
        }
        return true;
    }

    private void Put(int i, Vector4 plane) => _planes[i] = plane / new Vector3(plane.X, plane.Y, plane.Z).Length();
}
