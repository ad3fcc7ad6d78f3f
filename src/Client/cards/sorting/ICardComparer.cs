namespace Client;

/// <summary>One criterion in the order of cards.</summary>
public interface ICardComparer
{
    /// <summary>False when it doesn't tell the two apart.</summary>
    /// <param name="bCanSwap">The front card belongs behind the other.</param>
    bool Compare(int nFrontGuid, int nBackGuid, out bool bCanSwap);

    void SetType(ESortType sortType, SORT_ORDER_TYPE orderType);

    ESortType GetSortType();

    SORT_ORDER_TYPE GetOrderType();

    long GetValue(int guid);
}

/// <summary>What cards are ordered by.</summary>
public enum ESortType
{
    ST_None = 0,
    ST_Quality = 1,
    ST_UsingState = 2,
    ST_DecFushang = 3,
    ST_AbiWuli = 4,
    ST_AbiZhili = 5,
    ST_AbiBingli = 6,
    ST_AbiZhanli = 7,
    ST_AbiMorale = 8,
    ST_Militype = 9,
    ST_Nation = 10,
    ST_Common = 11,
    ST_Level = 12,
    ST_AdvLevel = 13,
    ST_ID = 14,
}

public enum SORT_ORDER_TYPE
{
    BIG_IN_FRONT = 0,
    SML_IN_FRONT = 1,
}

public enum NORMAL_SORT_TYPE
{
    NST_BIG_IN_FRONT = 0,
    NST_SML_IN_FRONT = 1,
}

public static class SortHelper
{
    /// <summary>Whether the front value belongs behind the other.</summary>
    public static bool CanSortSwap(NORMAL_SORT_TYPE eSort, float fFrontValue, float fBackValue) =>
        eSort == NORMAL_SORT_TYPE.NST_BIG_IN_FRONT ? fFrontValue < fBackValue : fFrontValue > fBackValue;
}
