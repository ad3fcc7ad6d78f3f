namespace Client;

/// <summary>
/// Sorts cards by one comparer after the other; equal ones keep their order. Each card is asked once for each value,
/// and its values are packed into one key, the first comparer's in the highest bits.
/// </summary>
public class CardSorter
{
    private readonly List<ICardComparer> _comparers = [];

    public void AddComparer(ICardComparer kComparer) => _comparers.Add(kComparer);

    public void AddComparerFront(ICardComparer kComparer) => _comparers.Insert(0, kComparer);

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
        var (firstBits, free) = (new Dictionary<ESortType, int>(), 0);
        foreach (var type in _comparers.Select(static comparer => comparer.GetSortType()).Reverse())
        {
            firstBits.TryAdd(type, free);
            free += Width(type) + 1;
        }

        List<int> sorted = [.. list.OrderByDescending(Key)];
        list.Clear();
        list.AddRange(sorted);

        Int128 Key(int entry)
        {
            Int128 key = 0;
            foreach (var comparer in _comparers)
            {
                var bound = 1L << Width(comparer.GetSortType());
                var value = Math.Min(comparer.GetValue(entry), bound - 1);
                key += (Int128)(comparer.GetOrderType() == SORT_ORDER_TYPE.SML_IN_FRONT ? bound - value : value)
                    << firstBits[comparer.GetSortType()];
            }

            return key;
        }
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
