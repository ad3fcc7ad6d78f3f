namespace Shared;

/// <summary>The steps by which weapon and rune bags grow.</summary>
[Table]
public sealed partial class CSVBagExpansionConfig
{
    /// <summary>The step that a bag of this capacity can take next.</summary>
    public Item? NextStep(int bag, int capacity) =>
        m_kItems.Values.FirstOrDefault(row => row.nBagType == bag && row.nOldCapacity == capacity);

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
