using System.Collections;
using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>
/// Shows data of any length through a few rows, which are cloned once, one per frame, and move to the other end when they
/// leave the view. Positions are in the space of the grid, which moves with the panel's object.
/// </summary>
public partial class UT_UIScrollView : Component
{
    public delegate void OnClickItem(SceneObject go, int nIndex);

    public delegate void OnPressItem(SceneObject go, bool bPress, int nIndex);

    public delegate void OnLongPressItem(SceneObject go, int nIndex);

    public delegate void OnDestroyGo(SceneObject go);

    public delegate void OnUpdateItem(SceneObject go, int nIndex);

    public delegate void OnDragMove(Vector3 offset);

    public delegate void OnSpringMove(Vector3 offset);

    public delegate void OnDragMoveTo(Vector3 position);

    public delegate bool OnSelectIsMax(int nIndex);

    private const float Zero = 0.00001f;

    /// <summary>Refreshes all rows at once instead of a few per frame. All lists share it.</summary>
    public static bool mUpdateOnce;

    [Layout] public int mPanelDepth;
    [Layout] public int mColumn;
    [Layout] public int mRow;

    /// <summary>Scrolls along x: a line is a column.</summary>
    [Layout] public bool mHorizontal;

    /// <summary>Lines made beyond the visible ones.</summary>
    [Layout] public int mExtraLines;

    /// <summary>Added to the view at its far end.</summary>
    [Layout] public float mExtraClipSpace;

    /// <summary>Shifts each row inside its slot towards the first line.</summary>
    [Layout] public float mCenterOffset;

    [Layout] public float mItemWidth;
    [Layout] public float mItemHeight;

    /// <summary>Slots that a spread refresh fills in each frame.</summary>
    [Layout] public int mInitPerFrame = 5;

    /// <summary>Cloned into every slot beside the row.</summary>
    [Layout(Optional = true)] public SceneObject? mDefaultItemBG;

    /// <summary>The list never goes past its ends, and so never springs back.</summary>
    [Layout] public bool cancelDragIfFits;

    public OnClickItem? onClickItem;
    public OnPressItem? onPressItem;
    public OnLongPressItem? onLongPressItem;
    public OnDestroyGo? onDestoryGo;
    public OnUpdateItem? onUpdateItem;
    public OnDragMove? onDragMove;
    public OnDragMoveTo? onDragMoveTo;
    public OnSpringMove? onSpringMove;
    public OnSelectIsMax? onSelectIsMax;

    /// <summary>Asked before a selection that isn't forced; false refuses it.</summary>
    public Func<int, bool>? OnSelectCondition;

    /// <summary>The caller's own list.</summary>
    public IList? mDataList { get; private set; }

    public int mItemCount { get; set; }

    public SceneObject? mCloneItem { get; set; }

    /// <summary>All rows have been cloned.</summary>
    public bool HasLoaded => mItemLoaded;

    /// <summary>Everything fits into the view.</summary>
    public bool mAllItemInView { get; private set; }

    /// <summary>Writing sets the size of the view before the list is built; reading gives how far it is scrolled.</summary>
    public Vector2 clip
    {
        get => mPanel.OrNull()?.ClipShift ?? default;
        set => clipRange = value;
    }

    /// <summary>Kept for layouts that set it; nothing happens.</summary>
    public bool repositionNow
    {
        set => _ = value;
    }

    public static bool FloatEqual(float a, float b) => a - b is > -Zero and < Zero;

    /// <summary>
    /// Takes data and callbacks. A list that is built already shows them with the next <see cref="ResetItemsData"/> or
    /// <see cref="ResizeItemCount"/>.
    /// </summary>
    public void SetCloneItemData(SceneObject? template, IList? datas, OnClickItem? click = null, OnPressItem? press = null,
        OnLongPressItem? longPress = null, OnDestroyGo? destroy = null)
    {
        mDataList = datas;
        mCloneItem = template;
        mItemCount = datas?.Count ?? 0;
        (onClickItem, onPressItem, onLongPressItem, onDestoryGo) = (click, press, longPress, destroy);
        Initialise();
    }

    /// <summary>Shows other data, as far scrolled as before if they reach so far.</summary>
    public void ShowData(SceneObject? template, IList? datas, OnClickItem? click = null)
    {
        SetCloneItemData(template, datas, click);
        ResizeItemCount(mItemCount);
    }

    public void ResetItemsData(bool isResetOffset)
    {
        if (!isResetOffset)
        {
            UpdateAllItems();
            return;
        }

        if (mItemLoaded)
        {
            ResetPosition();
        }

        ResizeItemCount(mItemCount);
    }

    public void ResizeItemCount(int itemCount)
    {
        mItemCount = itemCount;
        FindLimits();
        if (!mInitialized)
        {
            return;
        }

        CheckOutOfRange();
        if (mAllItemInView || mOutOfRange == OutOfRange.BeforeStart)
        {
            // What fits into the view stands at its start, however far a longer list was scrolled.
            ResetPosition();
        }
        else if (mOutOfRange == OutOfRange.PastEnd)
        {
            StopMoving();
            Move(mLimitScroll - Scrolled);
        }
        else if (mSpringMoving)
        {
            mSpring!.target = KeepInside(mSpring.target);
        }

        UpdateAllItems();
    }

    /// <summary>Switches the area between the rows on or off as a place to drag.</summary>
    public void SetCollider(bool bHide)
    {
        if (mDragObject.OrNull()?.Get<BoxCollider>() is { } area)
        {
            area.Enabled = bHide;
        }
    }

    protected override void OnFirstFrame() => Initialise();

    protected override void OnDestroyed()
    {
        onDestoryGo?.Invoke(Owner);
        (onUpdateItem, onClickItem, onPressItem, onLongPressItem, onDestoryGo) = (null, null, null, null, null);
    }
}
