using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>
/// Where each pose of a model, seen from each side, lies in a common picture, packed tightly.
/// All figures are seen from the same height.
/// </summary>
internal sealed class FigureBoxes
{
    public const int Sides = 16;
    public const int Width = 2048;

    private const int MostHigh = 4096;

    /// <summary>About so many poses are drawn; from afar nobody misses those between.</summary>
    private const int Enough = 72;

    private const int Gap = 2;

    private readonly float _fineness;
    private readonly int[] _drawnFor;

    /// <summary>A place in the picture in pixels, and the lower left corner of the same box seen from the figure's foot, in metres.</summary>
    public readonly record struct Box(int X, int Y, int Wide, int High, Vector2 Low);

    /// <param name="fineness">Pixels for each metre; fewer if the picture would grow too large.</param>
    public FigureBoxes(BakedModel model, float pitch, float fineness)
    {
        (Poses, _drawnFor) = Choose(model);
        All = new Box[Sides * Poses.Count];
        do
        {
            _fineness = fineness;
            Height = Pack(model, pitch);
            fineness *= .8f;
        }
        while (Height > MostHigh);
    }

    /// <summary>The poses that are drawn, by their numbers in the model.</summary>
    public IReadOnlyList<int> Poses { get; }

    /// <summary>For each drawn pose all sides.</summary>
    public Box[] All { get; }

    public int Height { get; }

    /// <summary>Where the picture of any pose stands in <see cref="All"/>.</summary>
    public int Place(int pose, int side) => (_drawnFor[pose] * Sides) + side;

    public Vector2 InMetres(int width, int height) => new Vector2(width, height) / _fineness;

    /// <summary>Where the figure's foot lies in the picture, in metres.</summary>
    public Vector2 Foot(in Box box) => InMetres(box.X, box.Y) - box.Low;

    private static (List<int> Poses, int[] DrawnFor) Choose(BakedModel model)
    {
        int step = (model.PoseCount + Enough - 1) / Enough;
        var poses = new List<int>();
        var drawnFor = new int[model.PoseCount];
        foreach (var clip in model.Clips.DistinctBy(c => c.FirstPose))
        {
            for (int i = 0; i < clip.Poses; i++)
            {
                if (i % step == 0)
                {
                    poses.Add(clip.FirstPose + i);
                }

                drawnFor[clip.FirstPose + i] = poses.Count - 1;
            }
        }

        return (poses, drawnFor);
    }

    private int Pack(BakedModel model, float pitch)
    {
        int vertices = model.Mesh.Points.Length;
        var (sin, cos) = MathF.SinCos(pitch);
        int x = 0;
        int y = 0;
        int row = 0;
        for (int i = 0; i < All.Length; i++)
        {
            var (low, high) = Around(model.Poses.AsSpan(Poses[i / Sides] * vertices, vertices), i % Sides * MathF.Tau / Sides, sin, cos);
            int wide = (int)MathF.Ceiling((high.X - low.X) * _fineness) + 1;
            int tall = (int)MathF.Ceiling((high.Y - low.Y) * _fineness) + 1;
            if (x + wide + Gap > Width)
            {
                (x, y, row) = (0, y + row + Gap, 0);
            }

            All[i] = new Box(x, y, wide, tall, low);
            x += wide + Gap;
            row = Math.Max(row, tall);
        }

        return (y + row + 3) & ~3;
    }

    private static (Vector2 Low, Vector2 High) Around(ReadOnlySpan<Vector4> pose, float yaw, float sinPitch, float cosPitch)
    {
        var (sin, cos) = MathF.SinCos(yaw);
        var low = new Vector2(float.MaxValue);
        var high = new Vector2(float.MinValue);
        foreach (ref readonly var p in pose)
        {
            // Turned about y, then seen from above by the pitch.
            float away = (p.Z * cos) - (p.X * sin);
            var seen = new Vector2((p.X * cos) + (p.Z * sin), (p.Y * cosPitch) + (away * sinPitch));
            low = Vector2.Min(low, seen);
            high = Vector2.Max(high, seen);
        }

        return (low, high);
    }
}
