using System.Numerics;

namespace Engine;

/// <summary>A band that trails behind its moving object and fades towards its end.</summary>
public sealed class Ribbon : Drawable, IMover
{
    private readonly QuadBatch _quads = new();
    private readonly Queue<(Vector3 Place, double Born)> _points = [];
    private Bounds _bounds;
    private Vector3 _last;

    /// <summary>Seconds that each piece lasts.</summary>
    [Layout(Optional = true)] public float Life { get; set; } = 0.5f;

    [Layout(Optional = true)] public float Width { get; set; } = 0.2f;

    /// <summary>Distance after which a new piece starts.</summary>
    [Layout(Optional = true)] public float Step { get; set; } = 0.1f;

    [Layout(Optional = true)] public Color Head { get; set; } = Color.White;

    [Layout(Optional = true)] public Color Tail { get; set; } = Color.White with { A = 0 };

    public override Bounds WorldBounds => _points.Count == 0 ? new Bounds(Transform.Position, default) : _bounds;

    public void Clear() => _points.Clear();

    void IMover.Advance()
    {
        while (_points.TryPeek(out var oldest) && FrameTime.Exact - oldest.Born > Life)
        {
            _points.Dequeue();
        }
        var now = Transform.Position;
        if (_points.Count == 0 || Vector3.Distance(now, _last) >= Step)
        {
            _points.Enqueue((now, FrameTime.Exact));
            _last = now;
        }
        _bounds = new Bounds(now, new Vector3(Width));
        foreach (var (place, _) in _points)
        {
            _bounds = _bounds.With(new Bounds(place, new Vector3(Width)));
        }
    }

    protected internal override void Collect(CameraView view, DrawList list)
    {
        if (_points.Count < 2 || PartMaterial(0) is not { } material || ReferenceEquals(list, view.Casters))
        {
            return;
        }
        _quads.Clear();
        QuadVertex low = default, high = default;
        var before = Vector3.Zero;
        var first = true;
        foreach (var (place, born) in _points)
        {
            var age = (float)(FrameTime.Exact - born) / Life;
            var side = first ? Vector3.Zero : Vector3.Cross(place - before, place - view.Position);
            side = side.LengthSquared() > 0 ? Vector3.Normalize(side) * (Width / 2 * (1 - age)) : Vector3.Zero;
            var colour = (Color32)Color.Lerp(Head, Tail, age);
            var newLow = new QuadVertex { Position = place - side, Uv = new Vector2(1 - age, 0), Colour = colour };
            var newHigh = new QuadVertex { Position = place + side, Uv = new Vector2(1 - age, 1), Colour = colour };
            if (!first)
            {
                var corners = _quads.Add();
                (corners[0], corners[1], corners[2], corners[3]) = (low, high, newHigh, newLow);
            }
            (low, high, before, first) = (newLow, newHigh, place, false);
        }
        ref var item = ref list.Add(material, SortOrder, Vector3.Distance(view.Position, _bounds.Centre));
        item.Kind = DrawKind.Quads;
        item.Quads = _quads;
        item.Count = _quads.Count;
    }

    private protected override void EngineSwitchedOn()
    {
        base.EngineSwitchedOn();
        Clear();
    }
}
