namespace Shared;

/// <summary>The runes.</summary>
[Table]
public sealed partial class CSVRune
{
    public sealed partial class Item
    {
        public int id;
        public int nSet;
        public int nQuality;
        /// <summary>Place on the troop, 1 to 6.</summary>
        public int nPos;
        public int nMainAttrBag;
        public int nSecondAttrBag;
        public int nEnchantBag;
        public int nSecondAttrNum;
    }
}
