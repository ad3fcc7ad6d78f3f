using System.Numerics;
using Engine;

namespace Workshop;

/// <summary>One motion of a figure: its solid at any time from 0 to 1, for a colour of the side.</summary>
public sealed record FigureMotion(string Name, float Seconds, bool Loop, Func<float, Vector3, Solid> At);

/// <summary>
/// Bakes a figure in all its poses into one model. What it wears in the colour of its side gets that colour from the material's
/// texture, whose columns are white, cloth and metal.
/// </summary>
public static class FigureBaker
{
    public const float PosesPerSecond = 12;
    public const int DyeColumns = 4;

    /// <summary>
    /// The brightest cloth of a figure, and the green of its brightest metal,
    /// of which the vertex colours are parts.
    /// </summary>
    public const float ClothLight = 1.25f;
    const float MetalLight = .54f;

    /// <summary>A round figure has no edges between faces of one colour.</summary>
    public static BakedModel Bake(IReadOnlyList<FigureMotion> motions, bool round = false)
    {
        var poses = new List<Vector4[]>();
        var clips = new List<BakedClip>();
        foreach (var motion in motions)
        {
            // The same motion under another name needs no poses of its own.
            int twin = clips.FindIndex(clip => motions[clips.IndexOf(clip)] with { Name = motion.Name } == motion);
            if (twin >= 0)
            {
                clips.Add(clips[twin] with { Name = motion.Name });
                continue;
            }

            int count = Math.Max(1, (int)MathF.Round(motion.Seconds * PosesPerSecond));
            clips.Add(new BakedClip(motion.Name, poses.Count, count, motion.Loop));
            for (int i = 0; i < count; i++)
            {
                poses.Add(Corners(motion.At(i * .9999f / Math.Max(1, motion.Loop ? count : count - 1), Army.Red)));
            }
        }

        var looks = Looks(motions[0]);
        if (round)
        {
            Round(poses, looks);
        }

        var (triangles, kept) = Share(looks, poses[0], poses[poses.Count / 2]);
        var mesh = new Mesh
        {
            Points = [.. kept.Select(corner => Point(poses[0][corner]))],
            Uv = [.. kept.Select(corner => looks[corner].Uv)],
            Colours = [.. kept.Select(corner => looks[corner].Colour)],
            Triangles = triangles,
        };
        var baked = poses.SelectMany(pose => kept.Select(corner => pose[corner])).ToArray();
        mesh.Bounds = Bounds.Around([.. baked.Select(Point)]);
        return new BakedModel(mesh, baked, [.. clips]) { PosesPerSecond = PosesPerSecond };
    }

    static Vector3 Point(Vector4 packed) => new(packed.X, packed.Y, packed.Z);

    static Vector4[] Corners(Solid solid)
    {
        var corners = new Vector4[solid.T.Count * 3];
        for (int i = 0; i < solid.T.Count; i++)
        {
            var face = solid.T[i];
            var (a, b, c) = (FaceMesh.Place(face.A), FaceMesh.Place(face.C), FaceMesh.Place(face.B));
            float normal = BakedModel.PackNormal(FaceMesh.Normal(a, b, c));
            (corners[i * 3], corners[i * 3 + 1], corners[i * 3 + 2]) = (new(a, normal), new(b, normal), new(c, normal));
        }

        return corners;
    }

    /// <summary>Gives corners that lie together and look alike the mean normal of their faces.</summary>
    static void Round(List<Vector4[]> poses, (Vector2, Color)[] looks)
    {
        var groups = Enumerable.Range(0, looks.Length).GroupBy(i => (Point(poses[0][i]), looks[i]))
            .Select(group => group.ToArray()).ToList();
        foreach (var pose in poses)
        {
            foreach (var corners in groups)
            {
                var sum = new Vector3(0, .001f, 0);
                foreach (int first in corners.Select(corner => corner - corner % 3))
                {
                    sum += FaceMesh.Normal(Point(pose[first]), Point(pose[first + 1]), Point(pose[first + 2]));
                }

                float normal = BakedModel.PackNormal(Vector3.Normalize(sum));
                Array.ForEach(corners, corner => pose[corner].W = normal);
            }
        }
    }

    /// <summary>How much of each colour comes from the side shows in comparison with a figure whose side has no colour.</summary>
    static (Vector2 Uv, Color Colour)[] Looks(FigureMotion motion)
    {
        var dyed = motion.At(0, Army.Red).T;
        var plain = motion.At(0, default).T;
        return [.. dyed.Zip(plain).SelectMany(pair => new[]
        {
            Look(pair.First.CA, pair.Second.CA), Look(pair.First.CC, pair.Second.CC), Look(pair.First.CB, pair.Second.CB),
        })];
    }

    static (Vector2, Color) Look(Vector3 dyed, Vector3 plain)
    {
        float share = (dyed.X - plain.X) / Army.Red.X;
        bool isMetal = plain.LengthSquared() > .0004f;
        return share < .02f ? (Column(0), FaceMesh.Colour(plain, 0))
            : isMetal ? (Column(2), FaceMesh.Colour(new(plain.Y / MetalLight), 0))
            : (Column(1), FaceMesh.Colour(new(share / ClothLight), 0));
    }

    static Vector2 Column(int dye) => new((dye + .5f) / DyeColumns, .5f);

    /// <summary>Corners that lie together and look alike in two poses are one vertex.</summary>
    static (int[] Triangles, int[] Kept) Share((Vector2, Color)[] looks, Vector4[] first, Vector4[] other)
    {
        var known = new Dictionary<(Vector4, Vector4, (Vector2, Color)), int>();
        var kept = new List<int>();
        var triangles = new int[first.Length];
        for (int i = 0; i < first.Length; i++)
        {
            var key = (first[i], other[i], looks[i]);
            if (!known.TryGetValue(key, out triangles[i]))
            {
                known.Add(key, triangles[i] = kept.Count);
                kept.Add(i);
            }
        }

        return (triangles, [.. kept]);
    }
}
