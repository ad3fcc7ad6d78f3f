using Engine;
using Widgets;

namespace Client;

/// <summary>A list with a row for each data object. Rows are cloned as needed and kept for the next refresh.</summary>
public class ListContainerView : Component
{
    public enum MoveType
    {
        MoveToEnd = 0,
        MoveToStart = 1,
    }

    /// <summary>Where the list stands after a refresh.</summary>
    [Layout] public MoveType moveDirection;

    /// <summary>The row that rows are cloned from.</summary>
    [Layout] public UIDragBaseItem viewTemplate;

    [Layout] public UITableBox containerTable;

    /// <summary>Shown when there is no data.</summary>
    [Layout(Optional = true)] public SceneObject? noDataView;

    [Layout(Optional = true)] public UIScrollArea? scrollView;

    /// <summary>Without it the list stays where it is after a refresh.</summary>
    [Layout(Optional = true)] public UIDrawPanel? mPanel;

    protected List<object?>? datas { get; private set; }

    /// <summary>The rows made so far.</summary>
    protected List<UIDragBaseItem> dragViewList { get; } = [];

    public int dataCount => datas?.Count ?? 0;

    /// <summary>Takes a copy of the list, so later changes to it aren't seen.</summary>
    public void SetDatas<T>(IEnumerable<T>? receiveDatas, bool needRefresh)
    {
        datas = receiveDatas is null ? null : [.. receiveDatas.Cast<object?>()];
        if (needRefresh)
        {
            Refresh();
        }
    }

    public void Refresh()
    {
        OnEnterRefresh();
        OnResetItems();
        OnExitRefresh();
    }

    /// <summary>The row that shows this very object.</summary>
    public UIDragBaseItem? GetViewByData(object? mData) => dragViewList.Find(view => ReferenceEquals(view.Data, mData));

    public void DisableAllView() => dragViewList.ForEach(view => view.Owner.SetActive(false));

    public void DoMoveToStart() => scrollView.OrNull()?.ResetPosition();

    public void DoMoveToEnd() => scrollView.OrNull()?.ResetPositionToBottom();

    public void ScroolViewMove()
    {
        if (scrollView.OrNull() is not { } area || mPanel == null || !(area.CanMove(0) || area.CanMove(1)))
        {
            return;
        }

        if (moveDirection == MoveType.MoveToEnd && area.NeedsMove(area.CanMove(1) ? 1 : 0))
        {
            DoMoveToEnd();
        }
        else if (moveDirection is MoveType.MoveToEnd or MoveType.MoveToStart)
        {
            DoMoveToStart();
        }
    }

    public void SetViewHasDataState()
    {
        containerTable.OrNull()?.Owner.SetActive(dataCount > 0);
        noDataView.OrNull()?.SetActive(dataCount == 0);
    }

    protected override void OnCreated() => HideTemplate();

    protected void HideTemplate() => viewTemplate.OrNull()?.Owner.SetActive(false);

    protected virtual void OnEnterRefresh()
    {
    }

    protected virtual void OnResetItems()
    {
        DisableAllView();
        if (datas is not null && viewTemplate != null)
        {
            Show(datas);
        }
    }

    protected virtual void OnExitRefresh()
    {
        // Rows of a hidden table have no size, and the list would stay at its start.
        SetViewHasDataState();
        containerTable.OrNull()?.Reposition();
        ScroolViewMove();
    }

    /// <summary>Row i shows element i.</summary>
    protected void Show(List<object?> elements)
    {
        for (var i = 0; i < elements.Count; i++)
        {
            if (i == dragViewList.Count)
            {
                dragViewList.Add(UITree.Copy(containerTable.OrNull()?.Owner ?? Owner, viewTemplate.Owner).Get<UIDragBaseItem>()!);
            }

            dragViewList[i].Owner.SetActive(true);
            dragViewList[i].Data = elements[i];
        }
    }
}
