namespace Client;

/// <summary>A criterion and its direction.</summary>
public abstract class CardComparer(ESortType sortType, SORT_ORDER_TYPE order) : ICardComparer
{
    public ESortType GetSortType() => sortType;

    public SORT_ORDER_TYPE GetOrderType() => order;

    public abstract long GetValue(int guid);
}

/// <summary>A card that isn't found counts 0.</summary>
public abstract class CardValueComparer(ESortType sortType, SORT_ORDER_TYPE order, Func<Card, int> valueOf) : CardComparer(sortType, order)
{
    public override long GetValue(int guid) => SYSCardSystem.Instance().FindOneCardForGenerator(guid) is { } card ? valueOf(card) : 0;
}
