namespace Client;

/// <summary>Keeps the cards that have some property, or removes them. An entry whose card isn't found stays.</summary>
/// <param name="keeps">None for a mode that the filter doesn't know: then nothing is removed.</param>
public abstract class CardFilter(bool? keeps) : ICardFilter
{
    public virtual void RunFilter(List<int> list) => list.RemoveAll(Remove);

    protected virtual bool Remove(int entry) =>
        SYSCardSystem.Instance().FindOneCardForGenerator(entry) is { } card && Removes(Has(card));

    protected abstract bool Has(Card card);

    protected bool Removes(bool has) => keeps == !has;

    protected static bool? Mode<T>(T mode, T keep, T remove) where T : struct, Enum =>
        mode.Equals(keep) ? true : mode.Equals(remove) ? false : null;
}

/// <summary>Asks whether one number of a card is among the chosen.</summary>
public abstract class CardValueFilter(bool? keeps, Func<Card, int> valueOf) : CardFilter(keeps)
{
    protected HashSet<int> Chosen { get; } = [];

    protected override bool Has(Card card) => Chosen.Contains(valueOf(card));
}

/// <summary>The same for a number that only the card's row has: a card without a row goes in every mode.</summary>
public abstract class CardRowFilter(bool? keeps, Func<Card, int> valueOf) : CardValueFilter(keeps, valueOf)
{
    protected override bool Remove(int entry)
    {
        if (SYSCardSystem.Instance().FindOneCardForGenerator(entry) is { CsvCard: null } unknown)
        {
            DebugEx.LogError($"Fail to find card|{unknown.GetCsvId()}");
            return true;
        }

        return base.Remove(entry);
    }
}
