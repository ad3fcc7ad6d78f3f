namespace Client;

/// <summary>The drafted generals, in the order in which they were picked.</summary>
public class YanwuPickedCardList : List<YanwuCardInfo>
{
    public YanwuPickedCardList Clone() => [.. this.Select(static card => card.Clone())];
}
