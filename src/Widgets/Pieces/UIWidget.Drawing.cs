using System.Numerics;
using Engine;

namespace Widgets;

public abstract partial class UIWidget
{
    private UIDrawPanel? _panel;
    private bool _stale = true;
    private int _seenVersion = -1;
    private float _seenAlpha = -1;
    private Matrix4x4 _toPanel;

    /// <summary>Own alpha times that of all widgets and panels above.</summary>
    public float ShownAlpha => UIDrawPanel.AlphaAbove(Transform) * _color.A;

    /// <summary>The product of the alphas above, as the panel found it when it last put its widgets in order.</summary>
    internal float AlphaAbove { get; set; } = 1;

    /// <summary>The nearest panel above; asking for it makes one when there is none.</summary>
    public UIDrawPanel? panel
    {
        get
        {
            if (_panel is null && Owner is { ActiveInScene: true } && Enabled)
            {
                JoinPanel();
            }

            return _panel;
        }
    }

    /// <summary>Place among the panel's widgets by the hierarchy alone.</summary>
    internal int Place { get; set; }

    internal QuadBuffer Quads { get; } = new();

    /// <summary>What the quads read; null for texts and plain colours, which go with any picture.</summary>
    protected internal virtual Texture? DrawnTexture => null;

    protected internal virtual Material? DrawnMaterial => null;

    /// <summary>Draws the widget in its own space.</summary>
    protected abstract void Fill(QuadBuffer quads);

    /// <summary>Stores a value on which the look depends.</summary>
    protected void SetLook<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            MarkChanged();
        }
    }

    protected override void OnSwitchedOn()
    {
        // A widget that was hidden before it first ran already has its panel, which went on without it.
        JoinPanel();
        _panel?.MarkOrder();
    }

    protected override void OnSwitchedOff() => LeavePanel();

    internal void JoinPanel(bool make = true)
    {
        var found = UIDrawPanel.Find(Transform, make);
        if (!ReferenceEquals(found, _panel))
        {
            LeavePanel();
            _panel = found;
            _stale = true;
            found?.MarkOrder();
        }
    }

    internal void LeavePanel()
    {
        _panel?.MarkOrder();
        _panel = null;
    }

    /// <summary>Brings the quads up to date, in the space of the panel; answers whether they changed.</summary>
    internal bool Refresh(in Matrix4x4 worldToPanel)
    {
        var version = Transform.Version;
        var alphaStays = _seenAlpha == AlphaAbove;
        if (!_stale && alphaStays && version == _seenVersion)
        {
            return false;
        }

        if (version != _seenVersion)
        {
            _seenVersion = version;
            var toPanel = Transform.ToWorld * worldToPanel;
            if (!_stale && alphaStays && Near(toPanel, _toPanel))
            {
                return false;
            }

            var step = toPanel.Translation - _toPanel.Translation;
            var onlyMoved = !_stale && alphaStays && TurnedAlike(toPanel, _toPanel);
            _toPanel = toPanel;
            if (onlyMoved && Quads.Move(step))
            {
                return true;
            }
        }

        _stale = false;
        _seenAlpha = AlphaAbove;
        Quads.Begin(_toPanel, AlphaAbove, _greyed ? QuadMode.Grey : _lit ? QuadMode.Light : QuadMode.Picture);
        if (AlphaAbove * _color.A > 0.001f)
        {
            Fill(Quads);
        }

        return true;
    }

    /// <summary>
    /// A panel that scrolls moves its widgets in the world but not in its own space;
    /// rounding differs a little.
    /// </summary>
    private static bool Near(in Matrix4x4 a, in Matrix4x4 b) =>
        MathF.Abs(a.M41 - b.M41) < 0.01f && MathF.Abs(a.M42 - b.M42) < 0.01f && TurnedAlike(a, b);

    private static bool TurnedAlike(in Matrix4x4 a, in Matrix4x4 b) =>
        MathF.Abs(a.M11 - b.M11) < 1e-4f && MathF.Abs(a.M12 - b.M12) < 1e-4f
        && MathF.Abs(a.M21 - b.M21) < 1e-4f && MathF.Abs(a.M22 - b.M22) < 1e-4f;
}
