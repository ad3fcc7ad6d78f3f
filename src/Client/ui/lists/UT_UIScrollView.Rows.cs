using System.Numerics;
using Engine;
using Widgets;

namespace Client;

public partial class UT_UIScrollView
{
    private const float SpringStrength = 20;

    private readonly List<SceneObject> mSlots = [];

    /// <summary>The slot itself until its row has been cloned, then the row.</summary>
    private readonly List<SceneObject> mChildren = [];

    private readonly List<UIDragBaseItem?> mItemBaseList = [];
    private readonly HashSet<SceneObject> mInitDrag = [];
    private UIDrawPanel? mPanel;
    private SpringPanel? mSpring;
    private SceneObject? mDragObject;
    private SceneObject? mLoadingRow;
    private Vector2 clipRange;
    private Vector3 mInitItemOffset;
    private Vector3 mLimitScroll;
    private Vector3 mLimitItem;
    private float mExtent;
    private bool mInitialized;
    private bool mItemLoaded;
    private int mItemLoadCount;
    private int mUpdateRangeStart;
    private int mUpdateRangeEnd;

    private Vector2 ComputedClip => new(
        mItemWidth * mColumn + (mHorizontal ? mExtraClipSpace : 0),
        mItemHeight * mRow + (mHorizontal ? 0 : mExtraClipSpace));

    private Vector3 FirstLine => mHorizontal
        ? new Vector3(-(mExtraClipSpace + mItemWidth * (mColumn - 1)) / 2, 0, 0)
        : new Vector3(0, (mExtraClipSpace + mItemHeight * (mRow - 1)) / 2, 0);

    /// <summary>The view has another size than before; its lines begin at its edge again.</summary>
    public void ResizeView(Vector2 size, float extraSpace)
    {
        (clipRange, mExtraClipSpace) = (size, extraSpace);
        if (mPanel == null)
        {
            return;
        }

        mPanel.ClipArea = new Vector4(0, 0, size.X, size.Y);
        var moved = FirstLine - mInitItemOffset;
        mInitItemOffset += moved;
        mSlots.ForEach(slot => slot.Transform.LocalPosition += moved);
        FindLimits();
        WrapContent();
    }

    /// <summary>Refreshes every row.</summary>
    public void UpdateAllItems()
    {
        if (mItemLoaded && !mUpdateOnce)
        {
            mChildren.ForEach(row => row.SetActive(false));
            (mUpdateRangeStart, mUpdateRangeEnd) = (0, mChildren.Count);
            return;
        }

        var count = mItemLoaded ? mChildren.Count : mItemLoadCount;
        for (var i = 0; i < count; i++)
        {
            Bind(i);
        }
    }

    /// <summary>The row in a cell of the view, counted from its upper left corner.</summary>
    public SceneObject? FindItem(int row, int column)
    {
        if (!mItemLoaded)
        {
            return null;
        }

        var middle = -Scrolled;
        for (var i = 0; i < mSlots.Count; i++)
        {
            var at = mSlots[i].Transform.LocalPosition;
            if ((int)MathF.Floor((at.X - (middle.X - mItemWidth * mColumn / 2)) / mItemWidth) == column
                && (int)MathF.Floor((middle.Y + mItemHeight * mRow / 2 - at.Y) / mItemHeight) == row)
            {
                return mChildren[i];
            }
        }

        return null;
    }

    public SceneObject? FindRealItem(int realIndex)
    {
        if (realIndex < 0 || !mItemLoaded)
        {
            return null;
        }

        var slot = mSlots.FindIndex(s => GetRealIndex(s) == realIndex);
        return slot >= 0 && IsValid(realIndex) ? mChildren[slot] : null;
    }

    public int GetMaxDataIndex() => mSlots.Select(GetRealIndex).Where(IsValid).DefaultIfEmpty(0).Max();

    /// <summary>Where the line with that index stands.</summary>
    public Vector3 GetRealIndexPosition(int realIndex) => mHorizontal
        ? new Vector3(mInitItemOffset.X + mItemWidth * (realIndex / mRow), 0, 0)
        : new Vector3(0, mInitItemOffset.Y - mItemHeight * (realIndex / mColumn), 0);

    protected override void OnEveryFrame()
    {
        if (!mInitialized || mChildren.Count == 0)
        {
            return;
        }

        if (!mItemLoaded)
        {
            LoadNextRow();
            if (!mItemLoaded)
            {
                return;
            }
        }

        for (var i = 0; i < mInitPerFrame && !mUpdateOnce && mUpdateRangeStart < mUpdateRangeEnd; i++)
        {
            Bind(mUpdateRangeStart++);
        }
    }

    private void Initialise()
    {
        if (mInitialized || mCloneItem == null)
        {
            return;
        }

        var size = clipRange == default ? ComputedClip : clipRange;
        var scrolled = UITree.Add(Owner, "ScrollPanel");
        mPanel = scrolled.Add<UIDrawPanel>();
        mPanel.depth = Math.Max(1, mPanelDepth);
        mPanel.Beyond = Beyond;
        mPanel.ClipKind = UIDrawPanel.Clip.Soft;
        mPanel.ClipArea = new Vector4(0, 0, size.X, size.Y);
        mExtent = mHorizontal ? mItemWidth * (mColumn + mExtraLines) : mItemHeight * (mRow + mExtraLines);

        mDragObject = UITree.Add(Owner, "DragObject");
        mDragObject.Add<UIGroup>().depth = mPanel.depth * 10;
        mDragObject.Add<BoxCollider>().Size = new Vector3(ComputedClip, 0);
        ListenToDrags(mDragObject);

        mSpring = scrolled.Add<SpringPanel>();
        mSpring.Enabled = false;
        mSpring.strength = SpringStrength;
        mSpring.finished += OnSpringFinished;

        mInitItemOffset = FirstLine;
        MakeSlots(UITree.Add(scrolled, "Grid"));
        mInitialized = true;
        ResizeItemCount(mItemCount);
        mCloneItem.SetActive(false);
    }

    private void MakeSlots(SceneObject grid)
    {
        var (lines, perLine) = mHorizontal ? (mColumn + mExtraLines, mRow) : (mRow + mExtraLines, mColumn);
        for (var i = 0; i < lines; i++)
        {
            for (var j = 0; j < perLine; j++)
            {
                var slot = UITree.Add(grid, $"{(mHorizontal ? 'h' : 'v')}item{i},{j}");
                if (mDefaultItemBG.OrNull() is { } background)
                {
                    UITree.Copy(slot, background);
                }

                slot.Transform.LocalPosition = mHorizontal
                    ? new Vector3(mItemWidth * i + mInitItemOffset.X, mItemHeight * (mRow - 1) / 2 - mItemHeight * j, 0)
                    : new Vector3(mItemWidth * (1 - mColumn) / 2 + mItemWidth * j, mInitItemOffset.Y - mItemHeight * i, 0);
                mSlots.Add(slot);
                mChildren.Add(slot);
                mItemBaseList.Add(null);
            }
        }
    }

    /// <summary>
    /// One row per frame: cloned in one, filled in the next. It works from the frame updates, so a list that is hidden
    /// meanwhile goes on where it was.
    /// </summary>
    private void LoadNextRow()
    {
        if (mLoadingRow != null)
        {
            var i = mItemLoadCount;
            mLoadingRow.Transform.LocalPosition = mHorizontal
                ? new Vector3(-mCenterOffset, 0, 0)
                : new Vector3(0, mCenterOffset, 0);
            mChildren[i] = mLoadingRow;
            mItemBaseList[i] = mLoadingRow.Get<UIDragBaseItem>();
            mItemLoadCount++;
            Bind(mChildren[i], i, i);
            mLoadingRow = null;
        }

        if (mItemLoadCount == mSlots.Count)
        {
            mItemLoaded = true;
        }
        else if (mCloneItem.OrNull() is { } template)
        {
            mLoadingRow = UITree.Copy(mSlots[mItemLoadCount], template);
        }
    }

    private void Bind(int slot) => Bind(mChildren[slot], GetRealIndex(mSlots[slot]), slot);

    /// <summary>Shows, fills or hides a row.</summary>
    private void Bind(SceneObject row, int index, int slot)
    {
        if (!IsValid(index))
        {
            row.SetActive(false);
            return;
        }

        row.SetActive(true);
        onUpdateItem?.Invoke(row, index);
        if (mDataList is not null && index < mDataList.Count && mDataList[index] is { } data
            && mItemBaseList[slot].OrNull() is { } item)
        {
            item.Data = data;
            item.RealIndex = index;
            if (mSelectList is not null)
            {
                item.Select(mSelectList.Contains(index));
            }
        }

        if (mInitDrag.Add(row))
        {
            ListenToRow(row);
        }
    }

    private bool IsValid(int index) => index >= 0 && index < mItemCount;

    private int GetRealIndex(SceneObject slot)
    {
        var v = slot.Transform.LocalPosition - mInitItemOffset;
        return mHorizontal
            ? Nearest((mItemHeight * (mRow - 1) / 2 - v.Y) / mItemHeight) + Nearest(v.X / mItemWidth) * mRow
            : Nearest((v.X - mItemWidth * (1 - mColumn) / 2) / mItemWidth) + Nearest(-v.Y / mItemHeight) * mColumn;
    }

    private static int Nearest(float number) => (int)MathF.Round(number);
}
