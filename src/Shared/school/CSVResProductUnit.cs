namespace Shared;

/// <summary>The estates at each level.</summary>
[Table]
public sealed partial class CSVResProductUnit
{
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
