namespace Shared;

/// <summary>Everything a player can own: name, pictures and sources. Ids run from 1 without gaps.</summary>
[Table]
public sealed partial class CSVResources
{
    public IEnumerable<Item> OfKind(int kind) => m_kItems.Values.Where(row => row.nType == kind);

    /// <summary>A kind with a single row has it for all its things.</summary>
    public Item? Find(int kind, int thing)
    {
        Item[] rows = [.. OfKind(kind)];
        return rows is [var only] ? only : Array.Find(rows, row => row.nSubType == thing);
    }

    public sealed partial class Item
    {
        public int id;
        /// <summary>Reward type; with nSubType it names the resource.</summary>
        public int nType;
        /// <summary>0 stands for the whole type.</summary>
        public int nSubType;
        /// <summary>For fate and destiny pieces a format with the card's name.</summary>
        public string strTitle;
        public string strDesc;
        [Last(4)] public int[] sourceIds;
        public string strConSumeDesc;
        public string strBorder;
        public string strIconSmall;
        public string strIconBig;
        public string strIconHoliday;
        /// <summary>Tab of the resource screen.</summary>
        public int nResTapType;
        /// <summary>Kind of glow around the icon.</summary>
        public int nRareFx;
    }
}
