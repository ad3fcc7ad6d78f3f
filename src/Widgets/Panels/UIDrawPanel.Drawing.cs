using System.Numerics;
using Engine;

namespace Widgets;

public sealed partial class UIDrawPanel
{
    /// <summary>Where a panel takes its render queues from.</summary>
    public enum QueueMode
    {
        /// <summary>From where the panel before it has ended.</summary>
        Automatic,

        /// <summary>From <see cref="startingRenderQueue"/> on.</summary>
        StartAt,

        /// <summary>All of it in <see cref="startingRenderQueue"/>.</summary>
        Explicit,
    }

    private readonly QuadBatch _quads = new();
    private readonly List<DrawCall> _batches = [];
    private readonly List<DrawCall> _spare = [];
    private (int Frame, Matrix4x4 ToWorld, Vector4 Clip, Vector4 Soft) _drawn = (-2, default, default, default);
    private UIScreenRoot? _screen;
    private (Vector2 Min, Vector2 Max)? _extent;
    private bool _buildStale = true;
    private bool _materialsStale = true;

    [Layout] public QueueMode renderQueue;
    [Layout] public int startingRenderQueue = UIPanelPass.FirstQueue;

    /// <summary>What the panel is drawn as, in the order of drawing.</summary>
    public IReadOnlyList<DrawCall> Batches => _batches;

    /// <summary>The corners of all that is drawn, inside the region or not.</summary>
    internal (Vector2 Min, Vector2 Max) Extent => _extent ??= Measure();

    /// <summary>Sorts the widgets into draw calls again before the next drawing.</summary>
    public void RebuildAllDrawCalls()
    {
        _buildStale = true;
        _materialsStale = true;
        MarkPass();
    }

    /// <summary>Something looks different.</summary>
    internal static void MarkPass() => UIPanelPass.Wanted = true;

    /// <summary>Brings order, quads and draw calls up to date.</summary>
    internal void Renew(Texture? glyphs)
    {
        Arrange();
        var toLocal = Transform.ToLocal;
        foreach (var widget in _widgets)
        {
            _buildStale |= widget.Refresh(toLocal);
        }

        _quads.GlyphAtlas = glyphs;
        if (_buildStale)
        {
            _buildStale = false;
            Build();
        }
    }

    internal void MarkTexts()
    {
        foreach (var widget in _widgets)
        {
            if (widget is UILabel)
            {
                widget.MarkChanged();
            }
        }
    }

    protected override void Collect(CameraView view, DrawList list)
    {
        UIPanelPass.Run();
        if (_batches.Count == 0 || !FoldClips(out var clip, out var soft))
        {
            return;
        }

        _drawn = (FrameTime.FrameCount, OnWholePixels(view), clip, soft);
        foreach (var call in _batches)
        {
            call.BeforeDrawing();
            list.Add(call.OwnMaterial, call.renderQueue, 0, 0) = ItemOf(call);
        }
    }

    private DrawItem ItemOf(DrawCall call) => new()
    {
        Kind = DrawKind.Quads,
        Material = call.OwnMaterial,
        Queue = call.renderQueue,
        Matrix = _drawn.ToWorld,
        Quads = _quads,
        First = call.First,
        Count = call.Count,
        Texture = call.Texture,
        Clip = _drawn.Clip,
        ClipSoft = _drawn.Soft,
    };

    /// <summary>Only when the whole window goes while it is being seen, and not behind a loading screen.</summary>
    private void LeaveAfterimage()
    {
        if (_screen is { FadesOut: true } and ({ IsDestroyed: true } or { Owner.ActiveInScene: false })
            && FrameTime.FrameCount - _drawn.Frame <= 1 && !Camera.SceneHidden)
        {
            UITouchCamera.main.OrNull()?.Owner.Get<Afterimages>()?.Keep(_quads, _batches.Select(ItemOf));
        }
    }

    /// <summary>Moved to the next whole pixel, so that texts stay sharp while the panel scrolls.</summary>
    private Matrix4x4 OnWholePixels(CameraView view)
    {
        var m = Transform.ToWorld;
        if (view.Projection.M44 != 1 || MathF.Abs(m.M12) > 1e-7f)
        {
            return m;
        }

        var perPixel = 2 / (view.Projection.M22 * view.Height);
        float Whole(float at, float centre, int size) =>
            (MathF.Round((at - centre) / perPixel - size / 2f) + size / 2f) * perPixel + centre;
        m.M41 = Whole(m.M41, view.Position.X, view.Width);
        m.M42 = Whole(m.M42, view.Position.Y, view.Height);
        return m;
    }

    private void Build()
    {
        _spare.AddRange(_batches);
        _batches.Clear();
        _quads.Clear();

        // Room for all at once: growing step by step would leave large garbage at each opening.
        var all = 0;
        foreach (var widget in _widgets)
        {
            all += widget.Quads.Count;
        }

        _quads.Add(all);
        _quads.Clear();
        _screen = Owner.GetAbove<UIScreenRoot>();
        var clips = ClipLevels;
        DrawCall? call = null;
        foreach (var widget in _widgets)
        {
            var count = widget.Quads.Count;
            if (count == 0)
            {
                continue;
            }

            if (call is null || !call.Takes(widget) || StandsBetween(call.FirstDepth, widget.depth))
            {
                call = NextCall();
                call.Begin(widget, _quads.Count);
                _batches.Add(call);
            }

            call.Add(widget);
            widget.Quads.Vertices.CopyTo(_quads.Add(count));
        }

        foreach (var made in _batches)
        {
            made.RenewMaterial(clips, _clipKind == Clip.TextureMask, _materialsStale);
        }

        _materialsStale = false;
        _extent = null;
        _quads.MarkChanged();
    }

    private (Vector2 Min, Vector2 Max) Measure()
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var widget in _widgets)
        {
            foreach (ref readonly var vertex in widget.Quads.Vertices)
            {
                var at = new Vector2(vertex.Position.X, vertex.Position.Y);
                (min, max) = (Vector2.Min(min, at), Vector2.Max(max, at));
            }
        }

        return (min, max);
    }

    private DrawCall NextCall()
    {
        if (_spare.Count == 0)
        {
            return new DrawCall();
        }

        var call = _spare[0];
        _spare.RemoveAt(0);
        return call;
    }

    /// <summary>
    /// A model or effect has its place after the first and before the second depth,
    /// so one draw call can't hold both.
    /// </summary>
    private bool StandsBetween(int first, int next)
    {
        foreach (var custom in customWidgets)
        {
            if (custom.depth > first && custom.depth <= next)
            {
                return true;
            }
        }

        return false;
    }
}
