namespace Shared;

/// <summary>The estates at each level.</summary>
[Table]
public sealed partial class CSVResProductUnit
{
    /// <summary>What an estate is at a level.</summary>
    public Item? Find(int index, int level) => m_kItems.Values.FirstOrDefault(row => row.nLevel == level && row.nIndex == index);

    public string NameOf(int index) => m_kItems.Values.FirstOrDefault(row => row.nIndex == index)?.strName ?? "";

    public sealed partial class Item
    {
        public int id;
        /// <summary>Estate, from 0.</summary>
        public int nIndex;
        public int nLevel;
        public string strName;
        public int nNeedLevel;
        /// <summary>Souls that building this level costs, or nMoney diamonds.</summary>
        public int nCardSoul;
        public int nMoney;
        /// <summary>Souls a minute.</summary>
        public int nRate;
    }
}
