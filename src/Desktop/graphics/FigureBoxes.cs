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

    /// <summary>About one pixel for one on the screen, where flat figures begin.</summary>
    private const float PixelsPerMetre = 26;

    private const int Gap = 2;

    /// <summary>A place in the picture in pixels, and the same box around the figure's foot in metres.</summary>
    public readonly record struct Box(int X, int Y, int Wide, int High, Vector2 Low)
    {
        public Vector2 Size => new Vector2(Wide, High) / PixelsPerMetre;

        /// <summary>Where the foot lies in the picture, in metres.</summary>
        public Vector2 Foot => (new Vector2(X, Y) / PixelsPerMetre) - Low;
    }

    public FigureBoxes(BakedModel model, float pitch)
    {
        int vertices = model.Mesh.Points.Length;
        var (sin, cos) = MathF.SinCos(pitch);
        All = new Box[Sides * model.PoseCount];
        int x = 0;
        int y = 0;
        int row = 0;
        for (int i = 0; i < All.Length; i++)
        {
            var (low, high) = Around(model.Poses.AsSpan(i / Sides * vertices, vertices), i % Sides * MathF.Tau / Sides, sin, cos);
            int wide = (int)MathF.Ceiling((high.X - low.X) * PixelsPerMetre) + 1;
            int tall = (int)MathF.Ceiling((high.Y - low.Y) * PixelsPerMetre) + 1;
            if (x + wide + Gap > Width)
            {
                (x, y, row) = (0, y + row + Gap, 0);
            }

            All[i] = new Box(x, y, wide, tall, low);
            x += wide + Gap;
            row = Math.Max(row, tall);
        }

        Height = (y + row + 3) & ~3;
    }

    public Box[] All { get; }

    public int Height { get; }

    public static Vector2 PictureSize(int width, int height) => new Vector2(width, height) / PixelsPerMetre;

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
