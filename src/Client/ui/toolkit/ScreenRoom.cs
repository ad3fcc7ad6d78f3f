using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>
/// What the panels of the screen leave free for the labels that follow things in the world.
/// It counts in the units of the space that the labels stand in.
/// </summary>
internal sealed class ScreenRoom
{
    private const float Slack = 1;
    private const int Passes = 4;

    /// <summary>Panels move seldom, and there is much in them to be measured.</summary>
    private const float Holds = .2f;

    /// <summary>Places around a label, the nearest first: half a label aside, and a line up or down.</summary>
    private static readonly Vector2[] _around =
    [
        .. from aside in Enumerable.Range(-5, 11)
           from up in Enumerable.Range(-8, 17)
           orderby (aside * aside * 4) + (up * up)
           select new Vector2(aside / 2f, up),
    ];

    private readonly List<Rect> _taken = [];
    private float _measured = float.NegativeInfinity;

    /// <summary>Learns where the covers are that are shown now.</summary>
    public void Measure(Transform space)
    {
        if (FrameTime.Now - _measured is >= 0 and < Holds)
        {
            return;
        }

        _measured = FrameTime.Now;
        _taken.Clear();
        foreach (var cover in UICover.Shown)
        {
            if (ContentBounds.Of(space, cover.Transform) is { Size.X: > 0 } shape)
            {
                _taken.Add(new Rect(shape.Min.X, shape.Min.Y, shape.Size.X, shape.Size.Y));
            }
        }
    }

    public bool IsFree(Rect label) => !_taken.Exists(cover => Touch(cover, label));

    /// <summary>
    /// In a crowd the way out from under one label can lead under another. Then the nearest free place counts, if there is one.
    /// </summary>
    public Vector2 Settle(Vector2 place, Vector2 size, List<Rect> labels)
    {
        foreach (var way in _around)
        {
            var label = Around(place + (way * size), size);
            if (IsFree(label) && !labels.Exists(other => Touch(other, label)))
            {
                return label.Centre;
            }
        }

        return place;
    }

    /// <summary>The lower edge of the strips that hang over a place.</summary>
    public float CeilingOver(float middle, float width)
    {
        var lowest = float.PositiveInfinity;
        foreach (var cover in _taken)
        {
            if (cover.Centre.Y > 0 && cover.Width > cover.Height
                && MathF.Abs(cover.Centre.X - middle) < (cover.Width + width) / 2)
            {
                lowest = MathF.Min(lowest, cover.Y);
            }
        }

        return lowest;
    }

    /// <summary>A short way out from under the covers, towards the middle of the screen.</summary>
    public Vector2 WayOut(Rect label)
    {
        Vector2 way = default;
        for (var pass = 0; pass < Passes; pass++)
        {
            var moved = label with { X = label.X + way.X, Y = label.Y + way.Y };
            if (_taken.Find(cover => Touch(cover, moved)) is not { Width: > 0 } cover)
            {
                break;
            }

            var (aside, up) = (cover.Centre.X < 0 ? cover.Right - moved.X : cover.X - moved.Right,
                cover.Centre.Y < 0 ? cover.Top - moved.Y : cover.Y - moved.Top);
            way += MathF.Abs(aside) < MathF.Abs(up) ? new Vector2(aside, 0) : new Vector2(0, up);
        }

        return way;
    }

    public static bool Touch(Rect cover, Rect label) => cover.Intersect(label) is { Width: > Slack, Height: > Slack };

    public static Rect Around(Vector2 middle, Vector2 size) =>
        new(middle.X - (size.X / 2), middle.Y - (size.Y / 2), size.X, size.Y);
}
