namespace Client;

/// <summary>A criterion and its direction.</summary>
public abstract class CardComparer(ESortType sortType, SORT_ORDER_TYPE order) : ICardComparer
{
    private ESortType _sortType = sortType;
    private SORT_ORDER_TYPE _order = order;

    public void SetType(ESortType sortType, SORT_ORDER_TYPE orderType) => (_sortType, _order) = (sortType, orderType);

    public ESortType GetSortType() => _sortType;

    public SORT_ORDER_TYPE GetOrderType() => _order;

    public abstract long GetValue(int guid);

    public virtual bool Compare(int nFrontGuid, int nBackGuid, out bool bCanSwap)
    {
        var (front, back) = (GetValue(nFrontGuid), GetValue(nBackGuid));
        bCanSwap = BelongsBehind(front, back);
        return front != back;
    }

    protected bool BelongsBehind(double front, double back) =>
        SortHelper.CanSortSwap((NORMAL_SORT_TYPE)_order, (float)front, (float)back);
}

/// <summary>A card that isn't found counts as 0.</summary>
public abstract class CardValueComparer(ESortType sortType, SORT_ORDER_TYPE order, Func<Card, int> valueOf)
    : CardComparer(sortType, order)
{
    public override long GetValue(int guid) =>
        SYSCardSystem.Instance().FindOneCardForGenerator(guid) is { } card ? valueOf(card) : 0;
}

/// <summary>Tells two cards apart only if both are found.</summary>
public abstract class FoundCardComparer(ESortType sortType, SORT_ORDER_TYPE order, Func<Card, int> valueOf)
    : CardValueComparer(sortType, order, valueOf)
{
    public override bool Compare(int nFrontGuid, int nBackGuid, out bool bCanSwap)
    {
        var cards = SYSCardSystem.Instance();
        bCanSwap = false;
        return cards.FindOneCardForGenerator(nFrontGuid) is not null && cards.FindOneCardForGenerator(nBackGuid) is not null
            && base.Compare(nFrontGuid, nBackGuid, out bCanSwap);
    }
}
