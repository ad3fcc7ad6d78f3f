namespace Client;

/// <summary>A chain of tests that a card has to pass.</summary>
public class CardFilterController
{
    public void AddFilter(ICardFilter filter) => Unfinished.Request();
}
