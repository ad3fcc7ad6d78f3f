using Engine;
using Widgets;

namespace Client;

/// <summary>
/// The variant for long lists: a limited number of rows shows a part of the data,
/// and while the list scrolls a row from one end takes the next element at the other.
/// </summary>
public class WrapListContainerView : ListContainerView
{
    [Layout] public ScrollTable scrollTable;

    /// <summary>The most rows that are made.</summary>
    [Layout] public int maxViewCount = 30;

    private readonly List<Transform> viewTrans = [];
    private readonly List<int> indexList = [];

    public int offY { get; private set; }

    public int offX { get; private set; }

    public static void SetViewData(UIDragBaseItem? view, object? nData)
    {
        if (view.OrNull() is { } row)
        {
            row.Data = nData;
        }
    }

    /// <summary>Gives the table the rows in the order of their data.</summary>
    public void ResetViewPos()
    {
        if (scrollTable.OrNull() is not { } table)
        {
            return;
        }

        dragViewList.Sort(ByData);
        viewTrans.Clear();
        viewTrans.AddRange(dragViewList.Select(view => view.Transform));
        table.SetChTransform(viewTrans);
    }

    /// <summary>Places a row before or after another one.</summary>
    public void SetChangeViewPos(UIDragBaseItem targetVM, UIDragBaseItem changeVM, bool isHead)
    {
        if (scrollView.OrNull() is not { } area)
        {
            return;
        }

        var place = changeVM.Transform.LocalPosition;
        var before = isHead ? targetVM : changeVM;
        if (area.CanMove(1))
        {
            var step = (before.widget.OrNull()?.height ?? 0) + 2 * offY;
            targetVM.Transform.LocalPosition = place with { Y = place.Y + (isHead ? step : -step) };
        }
        else if (area.CanMove(0))
        {
            var step = (before.widget.OrNull()?.width ?? 0) + 2 * offX;
            targetVM.Transform.LocalPosition = place with { X = place.X + (isHead ? -step : step) };
        }
    }

    protected override void OnCreated()
    {
        HideTemplate();
        if (scrollView.OrNull() is not { } area)
        {
            return;
        }

        area.onDraging += OnDragingEvt;
        area.Coasting += OnDragingEvt;
        if (scrollTable.OrNull() is { } table)
        {
            if (area.CanMove(1))
            {
                offY = (int)table.Padding.Y;
            }
            else if (area.CanMove(0))
            {
                offX = (int)table.Padding.X;
            }
        }
    }

    protected override void OnDestroyed()
    {
        if (scrollView.OrNull() is { } area)
        {
            area.onDraging -= OnDragingEvt;
            area.Coasting -= OnDragingEvt;
        }
    }

    protected override void OnResetItems()
    {
        DisableAllView();
        if (datas is not null && viewTemplate != null)
        {
            Show(moveDirection switch
            {
                MoveType.MoveToStart => [.. datas.Take(maxViewCount)],
                MoveType.MoveToEnd => [.. datas.TakeLast(maxViewCount)],
                _ => datas,
            });
        }

        ResetViewPos();
    }

    private int ByData(UIDragBaseItem l, UIDragBaseItem r) =>
        l.Data is null || r.Data is null
            ? (l.Data is null).CompareTo(r.Data is null)
            : IndexOf(l.Data).CompareTo(IndexOf(r.Data));

    private int IndexOf(object? data) => datas?.FindIndex(element => ReferenceEquals(element, data)) ?? -1;

    private void OnDragingEvt()
    {
        if (scrollView == null || datas is null || datas.Count <= maxViewCount || dragViewList.Count < maxViewCount)
        {
            return;
        }

        indexList.Clear();
        indexList.AddRange(dragViewList.Select(view => IndexOf(view.Data)).Where(index => index >= 0));
        indexList.Sort();
        if (indexList.Count == 0 || indexList[0] >= indexList[^1])
        {
            return;
        }

        var (first, last) = (indexList[0], indexList[^1]);
        var (head, tail) = (GetViewByData(datas[first]), GetViewByData(datas[last]));
        if (head is null || tail is null)
        {
            return;
        }

        if (first > 0 && head.widget.OrNull() is { IsShown: true })
        {
            SetViewData(tail, datas[first - 1]);
            SetChangeViewPos(tail, head, true);
        }
        else if (last + 1 < datas.Count && tail.widget.OrNull() is { IsShown: true })
        {
            SetViewData(head, datas[last + 1]);
            SetChangeViewPos(head, tail, false);
        }

        ResetViewPos();
    }
}
