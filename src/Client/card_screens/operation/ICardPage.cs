namespace Client;

/// <summary>
/// A page of the card's window, 470 x 548. It is given the guid whenever it shows, and when the card or the purse has changed.
/// </summary>
public interface ICardPage
{
    void SetCardData(int nGuid);
}
