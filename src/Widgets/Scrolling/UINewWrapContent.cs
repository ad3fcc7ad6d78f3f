using System.Globalization;
using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// Makes the children of its object an endless strip in a scroll area: a child that leaves the view on one side comes back
/// on the other and asks for new data.
/// </summary>
public class UINewWrapContent : Component
{
    /// <summary>Distance between two neighbours.</summary>
    [Layout] public int itemSize = 100;

    /// <summary>Hides items far outside the view.</summary>
    [Layout] public bool cullContent = true;

    /// <summary>Vertical strips go upwards.</summary>
    [Layout] public bool revertContent;

    /// <summary>The indexes that items may take; equal values set no limit.</summary>
    [Layout] public int minIndex, maxIndex;

    /// <summary>An item has taken a place: the item, its wrap index and its real index.</summary>
    public Action<SceneObject, int, int>? onInitializeItem;

    protected Transform mTrans = null!;
    protected UIDrawPanel? mPanel;
    protected UIScrollArea? mScroll;
    protected bool mHorizontal;
    protected bool mFirstTime = true;

    /// <summary>The items in the order of their places.</summary>
    protected List<Transform> mChildren { get; } = [];

    /// <summary>Takes the items as they stand along the scroll direction.</summary>
    public void SortBasedOnScrollMovement() => Sort(mHorizontalOrder);

    public void SortAlphabetically() =>
        Sort(static (a, b) => CultureInfo.CurrentCulture.CompareInfo.Compare(a.Owner.Name, b.Owner.Name));

    /// <summary>Moves the items that have left the view to the other side.</summary>
    public void WrapContent()
    {
        if (mPanel.OrNull() is not { } panel || mScroll.OrNull() is not { } scroll)
        {
            return;
        }

        var extents = itemSize * mChildren.Count * 0.5f;
        var corners = Array.ConvertAll(panel.CornersInWorld, mTrans.PointToLocal);
        var centre = On((corners[0] + corners[2]) / 2);
        var (low, high) = (On(corners[0]), On(corners[2]));
        var allWithinRange = true;
        for (var i = 0; i < mChildren.Count; i++)
        {
            var item = mChildren[i];
            var distance = On(item.LocalPosition) - centre;
            if (MathF.Abs(distance) > extents)
            {
                var candidate = On(item.LocalPosition) - MathF.CopySign(extents * 2, distance);
                distance = candidate - centre;
                var real = Index(candidate);
                if (minIndex == maxIndex || (minIndex <= real && real <= maxIndex))
                {
                    var place = item.LocalPosition;
                    item.LocalPosition = mHorizontal ? place with { X = candidate } : place with { Y = candidate };
                    UpdateItem(item, i);
                }
                else
                {
                    allWithinRange = false;
                }
            }
            else if (mFirstTime)
            {
                UpdateItem(item, i);
            }

            if (cullContent)
            {
                distance += (mHorizontal ? panel.ClipShift.X : panel.ClipShift.Y) - On(mTrans.LocalPosition);
                if (!IsPressed(item))
                {
                    item.Owner.SetActive(distance > low - itemSize && distance < high + itemSize);
                }
            }
        }

        scroll.restrictWithinPanel = !allWithinRange;
    }

    public void UpdateAllItems()
    {
        for (var i = 0; i < mChildren.Count; i++)
        {
            UpdateItem(mChildren[i], i);
        }
    }

    protected override void OnFirstFrame() => StartStep();

    protected virtual void StartStep()
    {
        SortBasedOnScrollMovement();
        WrapContent();
        if (mScroll is not null)
        {
            mPanel!.ClipMoved = OnMove;
        }

        mFirstTime = false;
    }

    protected virtual void OnMove(UIDrawPanel panel) => WrapContent();

    protected virtual void UpdateItem(Transform item, int index) =>
        onInitializeItem?.Invoke(item.Owner, index, Index(On(item.LocalPosition)));

    private Comparison<Transform> mHorizontalOrder =>
        (a, b) => mHorizontal ? a.LocalPosition.X.CompareTo(b.LocalPosition.X) : b.LocalPosition.Y.CompareTo(a.LocalPosition.Y);

    private int Index(float place) => (int)MathF.Round(place / itemSize);

    private float On(Vector3 point) => mHorizontal ? point.X : point.Y;

    private static bool IsPressed(Transform item)
    {
        for (var t = UITouchCamera.current?.IsDown == true ? UITouchCamera.current.pressed.OrNull()?.Transform : null;
            t is not null; t = t.Parent)
        {
            if (ReferenceEquals(t, item))
            {
                return true;
            }
        }

        return false;
    }

    private void Sort(Comparison<Transform> order)
    {
        if (!CacheScrollView())
        {
            return;
        }

        mChildren.Clear();
        foreach (var child in mTrans)
        {
            mChildren.Add(child);
        }

        mChildren.Sort(order);
        ResetChildPositions();
    }

    private bool CacheScrollView()
    {
        mTrans = Transform;
        maxIndex = Math.Max(minIndex, maxIndex);
        mPanel = UIDrawPanel.Find(mTrans, false);
        mScroll = mPanel?.Owner.Get<UIScrollArea>();
        if (mScroll is null || mScroll.Direction is not (UIScrollArea.Movement.Horizontal or UIScrollArea.Movement.Vertical))
        {
            mScroll = null;
            return false;
        }

        mHorizontal = mScroll.Direction == UIScrollArea.Movement.Horizontal;
        return true;
    }

    private void ResetChildPositions()
    {
        for (var i = 0; i < mChildren.Count; i++)
        {
            mChildren[i].LocalPosition = mHorizontal
                ? new Vector3(i * itemSize, 0, 0)
                : new Vector3(0, revertContent ? i * itemSize : -i * itemSize, 0);
            UpdateItem(mChildren[i], i);
        }
    }
}
