namespace Client;

public partial class UT_UIScrollView
{
    /// <summary>The chosen data indexes; null while nothing can be chosen.</summary>
    private List<int>? mSelectList;

    public int selectMaxCount { get; private set; }

    /// <summary>Lets rows be chosen, up to the maximum; the list is shared with the caller.</summary>
    public void SetSelectMode(int maxCount, List<int>? selectList)
    {
        selectMaxCount = maxCount;
        mSelectList = selectList ?? [];
    }

    public void SetSelectCondition(Func<int, bool>? condition) => OnSelectCondition = condition;

    public List<int>? GetSelected() => mSelectList;

    public int GetSelectedIndex() => mSelectList is { Count: > 0 } ? mSelectList[0] : -1;

    /// <summary>Chooses an index, or takes it back. Rows show it at their next refresh.</summary>
    public void SetSelect(int nIndex, bool isForced)
    {
        if (mSelectList is not null)
        {
            Choose(nIndex, isForced);
        }
    }

    public void ClearSelected()
    {
        if (mSelectList is not null)
        {
            mSelectList.Clear();
            UpdateAllItems();
        }
    }

    /// <summary>Neither the maximum nor the conditions apply.</summary>
    public void SelecteAll()
    {
        if (mSelectList is not null)
        {
            mSelectList.Clear();
            mSelectList.AddRange(Enumerable.Range(0, mItemCount));
            UpdateAllItems();
        }
    }

    public void SetSelecteIndexList(List<int>? list)
    {
        if (mSelectList is null || list is not { Count: > 0 })
        {
            return;
        }

        // The caller may hand back the very list that is shown.
        int[] wanted = [.. list];
        mSelectList.Clear();
        mSelectList.AddRange(wanted);
        UpdateAllItems();
    }

    private void Choose(int index, bool forced)
    {
        if (mSelectList!.Remove(index) || onSelectIsMax?.Invoke(index) == true
            || (!forced && OnSelectCondition?.Invoke(index) == false))
        {
            return;
        }

        if (selectMaxCount == 1 && mSelectList.Count > 0)
        {
            mSelectList[0] = index;
        }
        else if (mSelectList.Count < selectMaxCount)
        {
            mSelectList.Add(index);
        }
    }
}
