namespace Client;

/// <summary>
/// Sorts cards by one comparer after the other; equal ones keep their order. Each card is asked once for each value,
/// and its values are packed into one key, the first comparer's in the highest bits.
/// </summary>
public class CardSorter
{
    private readonly List<ICardComparer> _comparers = [];

    /// <summary>Where the values of each type stand in a key.</summary>
    private readonly Dictionary<ESortType, (int First, int Last)> _ranges = [];

    private int mBaseFirst;

    public void AddComparer(ICardComparer kComparer) => _comparers.Add(kComparer);

    public void AddComparerFront(ICardComparer kComparer) => _comparers.Insert(0, kComparer);

    public void RemoveFrontComparer() => _comparers.RemoveAt(0);

    /// <summary>What is made to be decomposed comes first, then the weakest.</summary>
    public void AddDecomposeSorter()
    {
        AddComparer(new CardCommonComparer(CardCommonComparer.TYPE_SORT_TYPE.TST_SML_IN_FRONT));
        AddComparer(new CardQualityComparer(CardQualityComparer.QUALITY_SORT_TYPE.QST_SML_IN_FRONT));
        AddComparer(new CardAbilityComparer(ECardAbility.CA_Zhanli, CardAbilityComparer.ABILITY_SORT_TYPE.ZST_SML_IN_FRONT, 0));
        AddComparer(new CardIdComparer(CardIdComparer.ID_SORT_TYPE.IST_SML_IN_FRONT));
    }

    public void Sort(List<int> list, EFilterType eType)
    {
        SYSCardSystem.Instance().SetCurFilterType(eType);

        // Comparers of one type add into the same bits.
        ClearSortValue();
        foreach (var type in _comparers.Select(static comparer => comparer.GetSortType()).Reverse())
        {
            AddSortValue(type);
        }

        List<int> sorted = [.. list.OrderByDescending(Key)];
        list.Clear();
        list.AddRange(sorted);

        Int128 Key(int entry)
        {
            Int128 key = 0;
            foreach (var comparer in _comparers)
            {
                var (first, last) = _ranges[comparer.GetSortType()];
                var bound = 1L << (last - first);
                var value = Math.Min(comparer.GetValue(entry), bound - 1);
                key += (Int128)(comparer.GetOrderType() == SORT_ORDER_TYPE.SML_IN_FRONT ? bound - value : value) << first;
            }

            return key;
        }
    }

    /// <summary>Whether the front card belongs behind the other: the first comparer that tells them apart decides.</summary>
    public bool CompareCard(int nFrontGuid, int nBackGuid)
    {
        foreach (var comparer in _comparers)
        {
            if (comparer.Compare(nFrontGuid, nBackGuid, out var isBehind))
            {
                return isBehind;
            }
        }

        return false;
    }

    /// <summary>Takes the next bits for a type. One that has some already keeps those.</summary>
    public void AddSortValue(ESortType type)
    {
        GetRange(type, out var first, out var second);
        _ranges.TryAdd(type, (first, second));
    }

    /// <summary>Takes the next bits without giving them to the type.</summary>
    public void GetRange(ESortType type, out int first, out int second)
    {
        (first, second) = (mBaseFirst, mBaseFirst + Width(type));
        mBaseFirst = second + 1;
    }

    public void ClearSortValue()
    {
        _ranges.Clear();
        mBaseFirst = 0;
    }

    // Values that need more bits tie.
    private static int Width(ESortType type) => type switch
    {
        (>= ESortType.ST_AbiWuli and <= ESortType.ST_AbiMorale) or ESortType.ST_ID => 20,
        ESortType.ST_Level => 8,
        ESortType.ST_UsingState => 6,
        _ => 4,
    };
}
