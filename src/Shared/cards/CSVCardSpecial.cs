namespace Shared;

/// <summary>Variants of a card with their own effect.</summary>
[Table]
public sealed partial class CSVCardSpecial
{
    /// <summary>The card is a variant that carries the small icon.</summary>
    public bool Marks(int card) => GetItem(card) is { nIconFlag: not 0 } row && row.id != row.nSrcCardID;

    public sealed partial class Item
    {
        public int id;
        /// <summary>The card it is a variant of.</summary>
        public int nSrcCardID;
        public string strFX;
        /// <summary>Not 0 marks the small icon.</summary>
        public int nIconFlag;
    }
}
