namespace Shared;

/// <summary>The steps by which weapon and rune bags grow.</summary>
[Table]
public sealed partial class CSVBagExpansionConfig
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>0 weapons, 1 runes.</summary>
        public int nBagType;
        public int nOldCapacity;
        public int nNewCapacity;
        /// <summary>Reward type, its parameter, amount.</summary>
        [Last(2)] public int[] arrCost;
    }
}
