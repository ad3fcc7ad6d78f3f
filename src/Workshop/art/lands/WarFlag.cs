using System.Numerics;
using Client;
using Engine;

namespace Workshop;

/// <summary>A pole with a cloth that waves: the sign of who holds a place, seen from afar.</summary>
static class WarFlag
{
    const float High = 34;

    public static readonly PoseClip Wind = Wave("wind", 2.4f, 18);

    /// <summary>A cloth for a picture.</summary>
    public static AssetName Cloth(Stage stage, string name, string picture) =>
        stage.Add(name + ".mat", picture,
            () => new Material("Lit/Cutout") { Name = name, MainTexture = new Texture(1, 1) { Name = picture } });

    /// <summary>Puts up "pole" and "flag" of this number, and answers the flag, which waits for its clips.</summary>
    public static TemplateNode Raise(Stage stage, TemplateNode parent, int id, Spot spot, AssetName cloth)
    {
        var pole = parent.Add(SceneTemplate.Placed(new TemplateNode($"pole{id}"), spot));
        Stage.Draw(pole, stage.Add("pole.mesh", "", Pole), stage.Plain);
        var flag = pole.Add(new TemplateNode($"flag{id}") { Position = new(0, High - 1, 0) });
        var tip = flag.Add(new TemplateNode("Tip"));
        flag.Add(nameof(SkinnedDrawable)).Set(nameof(SkinnedDrawable.Mesh), stage.Add("flag.mesh", "", Cloth))
            .Set(nameof(SkinnedDrawable.Bones), new[] { flag, tip }).Set(nameof(SkinnedDrawable.SharedMaterials), new[] { cloth })
            .Set(nameof(SkinnedDrawable.CastsShadow), false);
        return flag;
    }

    /// <summary>The tip swings to both sides by <paramref name="reach"/> degrees.</summary>
    public static PoseClip Wave(string name, float seconds, float reach, bool loops = true) => new(name, seconds)
    {
        Loop = loops,
        Tracks = [new("Tip", "euler",
            [new(0, new(0, -reach, -3, 0)), new(seconds / 2, new(0, reach + 2, 3, 0)), new(seconds, new(0, -reach, -3, 0))],
            KeyStyle.Ease)],
    };

    static Mesh Pole()
    {
        var m = new Solid();
        m.Cyl(default, new(0, High, 0), .5f, .35f, 6, Buildings.Wood);
        m.Ball(0, High, 0, .9f, 1.1f, .9f, Buildings.TileGold);
        return FaceMesh.Of(m);
    }

    /// <summary>
    /// Hangs from the origin; the further from the pole, the more it follows the second bone.
    /// It takes light from above, whichever way it turns, and lets some through.
    /// </summary>
    static Mesh Cloth()
    {
        const int Folds = 6;
        const float Wide = 15,
            SunThrough = .5f;
        var uv = Enumerable.Range(0, (Folds + 1) * 2).Select(i => new Vector2(i / 2 / (float)Folds, i % 2)).ToArray();
        var mesh = new Mesh
        {
            Points = [.. uv.Select(at => new Vector3(at.X * Wide, (at.Y - 1) * Wide, MathF.Sin(at.X * 7) * .8f))],
            Normals = [.. uv.Select(at => Vector3.Normalize(new(MathF.Cos(at.X * 7) * .5f, 1.2f, -.4f)))],
            Uv = uv,
            Colours = [.. uv.Select(_ => Color.White with { A = 1 - SunThrough })],
            Weights = [.. uv.Select(at => new BoneWeight(0, 1, 0, 0, new(1 - at.X, at.X, 0, 0)))],
            BindPoses = [Matrix4x4.Identity, Matrix4x4.Identity],
            Triangles = [.. Enumerable.Range(0, Folds).SelectMany(i => new[] { i * 2, i * 2 + 1, i * 2 + 3, i * 2, i * 2 + 3, i * 2 + 2 })],
        };
        mesh.RecalcBounds();
        return mesh;
    }
}
