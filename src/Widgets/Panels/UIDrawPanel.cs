using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// Draws the widgets below it, up to the next panel, in the order of their depths. Panels themselves are drawn in the
/// order of their depths along the chain of panels, so a window's panels stay together.
/// </summary>
public sealed partial class UIDrawPanel : Drawable
{
    private static readonly List<UIDrawPanel> _live = [];

    [Layout] private int _depth;
    [Layout] private float _alpha = 1;
    [Layout] private bool mGreyed;

    /// <summary>Made for widgets that stood outside any panel. It goes when its object comes into one.</summary>
    private bool _isMakeshift;

    /// <summary>Anchored to the sides that the cut-out of the display leaves free.</summary>
    [Layout] public bool inSafeArea;

    static UIDrawPanel() => Transform.Rehung += Rehang;

    /// <summary>The active panels, those drawn first at the front of the list.</summary>
    public static IReadOnlyList<UIDrawPanel> All => _live;

    /// <summary>What orders the panels; see <see cref="CalRealDepth"/>.</summary>
    public float mRealDepth { get; private set; }

    internal float ShownAt { get; private set; }

    /// <summary>From 0 to 9 for a panel inside another one; with more it would rise over the next window.</summary>
    public int depth
    {
        get => _depth;
        set
        {
            if (_depth == value)
            {
                return;
            }

            _depth = value;
            // The panels inside take part in the move, or a window's lists would stay behind the window below.
            RenewDepths(this);
        }
    }

    public float Alpha
    {
        get => _alpha;
        set
        {
            if (_alpha != value)
            {
                _alpha = value;
                MarkOrder();
            }
        }
    }

    /// <summary>Grey mode asked for the whole panel. A widget that comes later is not greyed by it.</summary>
    public bool Greyed
    {
        get => mGreyed;
        set
        {
            if (mGreyed != value)
            {
                mGreyed = value;
                SetGrey(value);
            }
        }
    }

    /// <summary>The next panel above.</summary>
    public UIDrawPanel? PanelAbove => Transform.Parent is { } parent ? Find(parent, false) : null;

    public override Bounds WorldBounds => new(default, new Vector3(1e6f));

    /// <summary>Sets the grey mode of every widget on the panel's object and on the active ones below.</summary>
    public void SetGrey(bool isGreyed)
    {
        foreach (var widget in Owner.GetAllBelow<UIWidget>())
        {
            widget.Greyed = isGreyed;
        }
    }

    public static void SetAllGrey(bool isGrey)
    {
        foreach (var panel in _live.ToArray())
        {
            panel.SetGrey(isGrey);
        }
    }

    /// <summary>0.1 times the outermost panel's depth, plus 0.01 times the next one's, and so on down to this panel.</summary>
    public static float CalRealDepth(UIDrawPanel p)
    {
        // From the inside out: each step outwards moves what is there already by one digit.
        var sum = 0f;
        for (var panel = p; panel is not null; panel = panel.PanelAbove)
        {
            sum = (sum + panel._depth) * 0.1f;
        }

        return sum;
    }

    /// <summary>Order of drawing; equal panels come in the order in which they were made.</summary>
    public static int CompareRealDepth(UIDrawPanel? a, UIDrawPanel? b)
    {
        if (ReferenceEquals(a, b) || a == null || b == null)
        {
            return 0;
        }

        return a.mRealDepth != b.mRealDepth ? a.mRealDepth.CompareTo(b.mRealDepth) : a.Id < b.Id ? -1 : 1;
    }

    /// <summary>
    /// The nearest enabled panel on the object or above it;
    /// if wanted, one is made at the top when there is none.
    /// </summary>
    public static UIDrawPanel? Find(Transform transform, bool make)
    {
        Transform top = transform;
        for (Transform? t = transform; t is not null; t = t.Parent)
        {
            top = t;
            if (t.Owner.Get<UIDrawPanel>() is { Enabled: true } panel)
            {
                return panel;
            }
        }

        if (!make || top.Owner.Get<UIDrawPanel>() is not null)
        {
            return null;
        }

        var made = top.Owner.Add<UIDrawPanel>();
        made._isMakeshift = true;
        return made;
    }

    protected override void OnSwitchedOn()
    {
        ShownAt = FrameTime.RealNow;
        _live.Add(this);
        RenewDepths(this);
        MarkOrder();
        // Widgets that were there before this panel still belong to the one above.
        foreach (var widget in Owner.GetAllBelow<UIWidget>())
        {
            widget.JoinPanel();
        }
    }

    protected override void OnSwitchedOff()
    {
        _live.Remove(this);
        LeaveAfterimage();
        Release();
        if (!Owner.ActiveInScene)
        {
            return;
        }

        foreach (var widget in Owner.GetAllBelow<UIWidget>())
        {
            if (widget.Enabled)
            {
                // No makeshift panel: the branch may be on its way out, and that one would stay for ever.
                widget.LeavePanel();
                widget.JoinPanel(false);
            }
        }
    }

    internal static float AlphaAbove(Transform transform)
    {
        var product = 1f;
        for (var t = transform; t is not null; t = t.Parent)
        {
            if (t.Owner.Get<UIDrawPanel>() is { } panel)
            {
                product *= panel._alpha;
            }

            if (t != transform && t.Owner.Get<UIWidget>() is { } widget)
            {
                product *= widget.color.A;
            }
        }

        return product;
    }

    /// <summary>Takes over the new depths of a panel and of all panels inside it.</summary>
    private static void RenewDepths(UIDrawPanel changed)
    {
        foreach (var panel in _live)
        {
            for (var p = panel; p is not null; p = p.PanelAbove)
            {
                if (ReferenceEquals(p, changed))
                {
                    panel.mRealDepth = CalRealDepth(panel);
                    break;
                }
            }
        }

        _live.Sort(CompareRealDepth);
        MarkPass();
    }

    /// <summary>A branch has got another parent or another place among its siblings.</summary>
    private static void Rehang(Transform branch)
    {
        // In a hidden branch too: a makeshift panel left there would draw its widgets over all others once it is shown.
        foreach (var panel in branch.Owner.GetAllBelow<UIDrawPanel>(true))
        {
            if (panel._isMakeshift && panel.PanelAbove is not null)
            {
                panel.Enabled = false;
                Scenes.Destroy(panel);
            }
            else if (panel.Owner.ActiveInScene)
            {
                RenewDepths(panel);
                panel.MarkOrder();
            }
        }

        if (!branch.Owner.ActiveInScene || _live.Count == 0)
        {
            return;
        }

        foreach (var widget in branch.Owner.GetAllBelow<UIWidget>())
        {
            if (widget.Enabled)
            {
                widget.JoinPanel();
            }
        }

        if (branch.Parent is { } parent)
        {
            Find(parent, false)?.MarkOrder();
        }
    }
}
