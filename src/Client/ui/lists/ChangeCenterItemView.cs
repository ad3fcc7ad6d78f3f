/*
 * Makes the children near the middle of a scroll area larger and gives their widgets more depth.
 * OnCreated looks for the area if none was set. Every frame then turns each child's distance into
 * a scale, a level and visibility, and lets its WidgetContainer raise the widget depths by that
 * level. The containers are matched to the children by place and rebuilt when the number of
 * children changes.
 */
using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>
/// Scales the children of its object by their distance from the middle of the scroll area,
/// lifts the near ones and hides the far ones.
/// </summary>
public class ChangeCenterItemView : Component
{
    private const int Levels = 4;

    [Layout(Optional = true)] public UIScrollArea? mScrollview;
    [Layout] public float maxScale = 1.5f;
    [Layout] public float minScale = 1;
    /// <summary>
    /// Up to this distance a child has full size; at twice the distance it has reached minScale. It
    /// is also a divisor, so it must be above zero.
    /// </summary>
    [Layout] public float minDistance = 115;
    [Layout] public bool isMovingVertical;

    /// <summary>Depth added for each level.</summary>
    [Layout] public int widgetDif = 20;

    /// <summary>Children up to this level are hidden, but for the first and the last.</summary>
    [Layout] public int hideLevel = 1;

    private readonly List<WidgetContainer> childItems = [];
    private int mChildCount;

    /// <summary>The widgets of one child with the depths they had when it was found.</summary>
    public sealed class WidgetContainer
    {
        private readonly UIWidget[] widgets;
        private readonly UICustomWidget[] customWidgets;
        private readonly int[] originalWidgetdepths;
        private readonly int[] originalCustomWidgetdepths;

        public WidgetContainer(int index, SceneObject child)
        {
            this.index = index;
            widgets = child.GetAllBelow<UIWidget>();
            customWidgets = child.GetAllBelow<UICustomWidget>();
            originalWidgetdepths = Array.ConvertAll(widgets, widget => widget.depth);
            originalCustomWidgetdepths = Array.ConvertAll(customWidgets, custom => custom.depth);
        }

        public int index { get; }

        public void ChangeWidgets(int diff, int mult)
        {
            // Starts from the stored depths, so repeated calls don't add up.
            for (var i = 0; i < widgets.Length; i++)
            {
                widgets[i].depth = originalWidgetdepths[i] + diff * mult;
            }

            for (var i = 0; i < customWidgets.Length; i++)
            {
                customWidgets[i].depth = originalCustomWidgetdepths[i] + diff * mult;
            }
        }
    }

    public void SetParam(float maxSca, float minSc, float minDis, bool isVertical, int upDepth, int mHideLevel) =>
        (maxScale, minScale, minDistance, isMovingVertical, widgetDif, hideLevel) =
            (maxSca, minSc, minDis, isVertical, upDepth, mHideLevel);

    protected override void OnCreated()
    {
        // Looks at the object itself, its parent and its grandparent, and stops at the first area
        // found.
        for (var (t, steps) = ((Transform?)Transform, 0); t is not null && steps < 3 && mScrollview == null;
            t = t.Parent, steps++)
        {
            mScrollview = t.Owner.Get<UIScrollArea>();
        }
    }

    protected override void OnEveryFrame()
    {
        if (mScrollview.OrNull() is not { } view)
        {
            return;
        }

        if (Transform.ChildCount != mChildCount)
        {
            mChildCount = Transform.ChildCount;
            childItems.Clear();
            for (var i = 0; i < mChildCount; i++)
            {
                childItems.Add(new WidgetContainer(i, Transform.Child(i).Owner));
            }
        }

        for (var i = 0; i < mChildCount; i++)
        {
            var child = Transform.Child(i);
            // The area's own position is added, so moving the area changes the distance.
            var away = child.LocalPosition + view.Transform.LocalPosition;
            var t = (MathF.Abs(isMovingVertical ? away.Y : away.X) - minDistance) / minDistance;
            var scale = float.Lerp(maxScale, minScale, Math.Clamp(t, 0, 1));
            child.LocalScale = new Vector3(scale, scale, 1);
            // With a distance of 115, a child at 100 gets level 4, at 200 level 3, at 300 level 2
            // and at 400 level 1, which the default hideLevel hides. Exactly in the middle it is
            // 5.
            var steps = (int)MathF.Ceiling(t);
            var level = steps <= Levels ? Levels - steps : 0;
            child.Owner.SetActive(level > hideLevel || i == 0 || i == mChildCount - 1);
            childItems[i].ChangeWidgets(widgetDif, level);
        }
    }
}
