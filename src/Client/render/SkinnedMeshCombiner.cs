using System.Numerics;
using Engine;

namespace Client;

/// <summary>Draws many skinned models as one.</summary>
public static class SkinnedMeshCombiner
{
    /// <summary>The new object follows the bones of all; the models themselves are switched off.</summary>
    public static SceneObject Combine(List<SkinnedDrawable> renderers, Bounds localBounds)
    {
        var combined = new SceneObject("CombinedSkinnedMesh");
        if (renderers.Count == 0)
        {
            return combined;
        }

        List<Vector3> points = [];
        List<Vector3> normals = [];
        List<Vector2> uv = [];
        List<Color> colours = [];
        List<int> triangles = [];
        List<BoneWeight> weights = [];
        List<Transform> bones = [];
        List<Matrix4x4> binds = [];
        foreach (var renderer in renderers)
        {
            renderer.Enabled = false;
            if (renderer.Mesh.OrNull() is not { } mesh)
            {
                continue;
            }

            var (firstPoint, firstBone) = (points.Count, bones.Count);
            points.AddRange(mesh.Points);
            normals.AddRange(Padded(mesh.Normals, mesh.Points.Length));
            uv.AddRange(Padded(mesh.Uv, mesh.Points.Length));
            colours.AddRange(Padded(mesh.Colours, mesh.Points.Length, Color.White));
            triangles.AddRange(mesh.Triangles.Select(index => index + firstPoint));
            weights.AddRange(mesh.Weights.Select(weight => weight with
            {
                Bone0 = weight.Bone0 + firstBone,
                Bone1 = weight.Bone1 + firstBone,
                Bone2 = weight.Bone2 + firstBone,
                Bone3 = weight.Bone3 + firstBone,
            }));
            bones.AddRange(renderer.Bones);
            binds.AddRange(mesh.BindPoses);
        }

        var drawn = combined.Add<SkinnedDrawable>();
        drawn.Mesh = new Mesh
        {
            Points = [.. points],
            Normals = [.. normals],
            Uv = [.. uv],
            Colours = [.. colours],
            Triangles = [.. triangles],
            Weights = [.. weights],
            BindPoses = [.. binds],
        };
        drawn.Bones = [.. bones];
        drawn.SharedMaterial = renderers[0].SharedMaterial;
        drawn.LocalBounds = localBounds;
        return combined;
    }

    private static IEnumerable<T> Padded<T>(T[] values, int count, T missing = default) where T : struct =>
        values.Length == count ? values : Enumerable.Repeat(missing, count);
}
