namespace Shared;

/// <summary>Cards that count as another one when a weapon resonates.</summary>
[Table]
public sealed partial class CSVCardMask
{
    /// <summary>Whether a weapon that resonates with one card does so with another.</summary>
    public bool Resonates(int weaponsCard, int card) => weaponsCard == card || GetItem(card)?.nTrueID == weaponsCard;

    public sealed partial class Item
    {
        public int id;
        public int nTrueID;
    }
}
