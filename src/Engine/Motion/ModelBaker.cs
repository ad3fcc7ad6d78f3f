using System.Numerics;

namespace Engine;

/// <summary>
/// Makes a baked model of a template and its clips: all its meshes as one, in every pose.
/// It needs no scene and may run on any thread.
/// </summary>
public static class ModelBaker
{
    public static BakedModel Bake(Template model, PoseClip[] clips, float posesPerSecond = 12)
    {
        var root = model.MakeSilently();
        var drawables = new List<Drawable>();
        root.Collect(drawables, true);
        drawables.RemoveAll(static d => !IsShown(d) || d is not (MeshDrawable or SkinnedDrawable));
        var mesh = Join(drawables);
        var poses = new List<Vector4>();
        var baked = new List<BakedClip>();
        foreach (var clip in clips)
        {
            var count = Math.Max(1, (int)MathF.Round(clip.Length * posesPerSecond));
            baked.Add(new BakedClip(clip.Name, poses.Count / Math.Max(1, mesh.Points.Length), count, clip.Loop));
            var bound = BoundClip.Of(clip, root, []);
            for (var i = 0; i < count; i++)
            {
                // The last pose of a loop is the first one again, that of another clip is its end.
                bound.Apply(clip.Length * i / Math.Max(1, clip.Loop ? count : count - 1), 1);
                AddPose(drawables, poses);
            }
        }
        mesh.Bounds = Bounds.Around([.. poses.Select(static p => new Vector3(p.X, p.Y, p.Z))]);
        return new BakedModel(mesh, [.. poses], [.. baked]) { Name = model.Name, PosesPerSecond = posesPerSecond };
    }

    private static bool IsShown(Drawable drawable)
    {
        var shown = drawable.Enabled;
        for (var t = drawable.Transform; t is not null && shown; t = t.Parent)
        {
            shown = t.Owner.Active;
        }
        return shown;
    }

    private static Mesh Join(List<Drawable> drawables)
    {
        var points = new List<Vector3>();
        var uv = new List<Vector2>();
        var colours = new List<Color>();
        var triangles = new List<int>();
        foreach (var drawable in drawables)
        {
            var mesh = MeshOf(drawable);
            var tint = drawable.SharedMaterial?.Color ?? Color.White;
            triangles.AddRange(mesh.Triangles.Select(t => t + points.Count));
            uv.AddRange(Enumerable.Range(0, mesh.Points.Length).Select(i => i < mesh.Uv.Length ? mesh.Uv[i] : default));
            colours.AddRange(Enumerable.Range(0, mesh.Points.Length)
                .Select(i => i < mesh.Colours.Length ? mesh.Colours[i] * tint : tint));
            points.AddRange(mesh.Points);
        }
        return new Mesh { Points = [.. points], Uv = [.. uv], Colours = [.. colours], Triangles = [.. triangles] };
    }

    private static void AddPose(List<Drawable> drawables, List<Vector4> poses)
    {
        foreach (var drawable in drawables)
        {
            var mesh = drawable is SkinnedDrawable skinned ? skinned.Bake() : MeshOf(drawable);
            var place = drawable.Transform.ToWorld;
            for (var i = 0; i < mesh.Points.Length; i++)
            {
                var normal = i < mesh.Normals.Length
                    ? Vector3.Normalize(Vector3.TransformNormal(mesh.Normals[i], place))
                    : Vector3.UnitY;
                poses.Add(new Vector4(Vector3.Transform(mesh.Points[i], place), BakedModel.PackNormal(normal)));
            }
        }
    }

    private static Mesh MeshOf(Drawable drawable) =>
        (drawable is SkinnedDrawable skinned ? skinned.Mesh : ((MeshDrawable)drawable).Mesh).OrNull() ?? new Mesh();
}
