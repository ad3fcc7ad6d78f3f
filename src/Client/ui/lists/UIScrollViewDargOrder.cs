using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>
/// A carousel: the items nearest a line of the view are largest and in front. After a drag it stops on whole steps.
/// Each item has a panel of its own.
/// </summary>
public class UIScrollViewDargOrder : Component
{
    public enum Arrangement
    {
        Horizontal = 0,
        Vertical = 1,
    }

    /// <summary>Where the front line lies.</summary>
    public enum OrderAnchor
    {
        Top = 0,
        Center = 1,
        Bottom = 2,
        Left = 3,
        Right = 4,
    }

    [Layout] public SceneObject DragGo;
    [Layout] public Transform? Root;
    [Layout] public UIDrawPanel ScrollPanel;
    [Layout] public Arrangement arrangement = Arrangement.Vertical;
    [Layout] public OrderAnchor anchor = OrderAnchor.Center;
    [Layout] public int startDepth;
    [Layout] public float minScale;
    [Layout] public float maxScale;
    [Layout] public float specing;

    /// <summary>Used instead of the windows' camera.</summary>
    [Layout(Optional = true)] public Camera? testCamera;

    private readonly List<Item> itemList = [];
    private (float Top, float Bottom, float Left, float Right) bound;
    private float centerPos;
    private int level;
    private float scaleIncrement;
    private SpringPanel? spring;
    private UIScrollArea? scrollView;
    private Camera? uiCamera;
    private float offsetSqr;

    private readonly record struct Item(UIDrawPanel? panel, Transform trans)
    {
        public void SetPanel(int depth)
        {
            if (panel.OrNull() is { } own)
            {
                own.depth = depth;
            }
        }

        public void SetScale(float scale) => trans.LocalScale = new Vector3(scale, scale, 1);
    }

    private bool IsUpright => arrangement == Arrangement.Vertical;

    /// <summary>Springs the view to a stop.</summary>
    public void MoveTo(int pos)
    {
        if (spring == null)
        {
            return;
        }

        var grown = specing * MathF.Abs(1 - maxScale);
        var target = specing * pos + anchor switch
        {
            OrderAnchor.Top or OrderAnchor.Right => -grown,
            OrderAnchor.Bottom or OrderAnchor.Left => grown,
            _ => 0,
        };
        spring.target = IsUpright ? new Vector3(0, target, 0) : new Vector3(target, 0, 0);
        spring.Enabled = true;
    }

    public bool BoundCheck(Vector2 screenPos) =>
        screenPos.X >= bound.Left && screenPos.X <= bound.Right && screenPos.Y >= bound.Bottom && screenPos.Y <= bound.Top;

    /// <summary>Springs the view to the stop that is nearest now.</summary>
    public void ResetSpring(SceneObject go)
    {
        _ = go;
        if (spring != null)
        {
            var at = IsUpright ? GetClipOffset().Y : GetClipOffset().X;
            MoveTo((int)(at / specing + (at < 0 ? -0.5f : 0.5f)));
        }
    }

    /// <summary>The view's position, brought inside its range on the scrolling axis.</summary>
    public Vector3 GetClipOffset()
    {
        var content = scrollView!.bounds;
        var step = ScrollPanel.OffsetToFit(new Vector2(content.Min.X, content.Min.Y), new Vector2(content.Max.X, content.Max.Y));
        var at = scrollView.Transform.LocalPosition + (IsUpright ? step with { X = 0 } : step with { Y = 0 });
        return new Vector3(MathF.Round(at.X), MathF.Round(at.Y), at.Z);
    }

    protected override void OnCreated()
    {
        if (DragGo.OrNull() is { } dragged)
        {
            UIEventListener.Get(dragged).onDragEnd = ResetSpring;
        }

        uiCamera = testCamera.OrNull() ?? UITouchCamera.main.OrNull()?.camera;
        if (ScrollPanel.OrNull() is not { } panel || uiCamera == null)
        {
            return;
        }

        spring = panel.Owner.Get<SpringPanel>();
        if (spring == null)
        {
            spring = panel.Owner.Add<SpringPanel>();
            spring.Enabled = false;
        }

        scrollView = panel.Owner.Get<UIScrollArea>();
        Measure(panel, uiCamera.WorldToScreen(panel.Transform.Position));
    }

    protected override void OnFixedStep()
    {
        if (Root.OrNull() is not { } root || ScrollPanel == null)
        {
            return;
        }

        if (root.ChildCount != itemList.Count)
        {
            itemList.Clear();
            foreach (var child in root)
            {
                itemList.Add(new Item(child.Owner.Get<UIDrawPanel>(), child));
            }

            if (scrollView != null)
            {
                ResetSpring(Owner);
            }
        }

        Arrange();
    }

    /// <summary>Units of the view count as pixels of the screen here.</summary>
    private void Measure(UIDrawPanel panel, Vector3 s)
    {
        var (size, offset) = (panel.ClipArea, panel.ClipShift);
        var (up, side) = (size.W / 2 + offset.Y, size.Z / 2 + offset.X);
        bound = (s.Y + up, s.Y - up, s.X - side, s.X + side);
        centerPos = anchor switch
        {
            OrderAnchor.Top => bound.Top,
            OrderAnchor.Bottom => bound.Bottom,
            OrderAnchor.Left => bound.Left,
            OrderAnchor.Right => bound.Right,
            _ => IsUpright ? s.Y : s.X,
        };
        level = specing == 0 ? 0 : (int)MathF.Floor((IsUpright ? size.W : size.Z) / specing);
        scaleIncrement = level == 0 ? 0 : (maxScale - minScale) / level;
    }

    /// <summary>Depth and scale by the number of steps from the front line; nothing while the view stands still.</summary>
    private void Arrange()
    {
        var moved = ScrollPanel.ClipShift.LengthSquared();
        if (moved == offsetSqr || uiCamera == null)
        {
            return;
        }

        offsetSqr = moved;
        foreach (var item in itemList)
        {
            var p = uiCamera.WorldToScreen(item.trans.Position);
            var nearer = BoundCheck(new Vector2(p.X, p.Y))
                ? level - (int)MathF.Floor(MathF.Abs((IsUpright ? p.Y : p.X) - centerPos) / specing)
                : 0;
            item.SetPanel(startDepth + nearer);
            item.SetScale(minScale + scaleIncrement * nearer);
        }
    }
}
