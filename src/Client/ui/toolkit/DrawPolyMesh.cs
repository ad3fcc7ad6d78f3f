using System.Numerics;
using Engine;

namespace Client;

/// <summary>Draws a radar chart of a few values around its centre.</summary>
public class DrawPolyMesh : Component
{
    private MeshDrawable? meshRef;

    public void SetPointScale(float[] data)
    {
        var n = data.Length;
        var points = new Vector3[n + 1];
        var triangles = new int[n * 3];
        for (var k = 0; k < n; k++)
        {
            var (sin, cos) = MathF.SinCos(2 * MathF.PI * k / n);
            points[k + 1] = new Vector3(cos * data[k], sin * data[k], 0);
            (triangles[k * 3], triangles[k * 3 + 1], triangles[k * 3 + 2]) = (k + 1, (k + 1) % n + 1, 0);
        }

        var mesh = new Mesh { Points = points, Triangles = triangles };
        mesh.RecalcBounds();
        if (meshRef.OrNull() is { } holder)
        {
            holder.Mesh = mesh;
        }
    }

    /// <summary>A card's force, intelligence, troops, command and charm.</summary>
    public void SetPointScaleForLua(float wuli, float zhili, float bingli, float jiangli, float meili) =>
        SetPointScale([wuli, zhili, bingli, jiangli, meili]);

    protected override void OnCreated()
    {
        meshRef = Owner.GetOrAdd<MeshDrawable>();
        SetPointScale([1, 1, 1, 1, 1]);
    }
}
