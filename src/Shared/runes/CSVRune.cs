namespace Shared;

[Table]
public sealed partial class CSVRune
{
    public sealed partial class Item
    {
        public int id;
        public int nSet;
        public int nQuality;
        public int nPos;
        public int nMainAttrBag;
        public int nSecondAttrBag;
        public int nEnchantBag;
        public int nSecondAttrNum;
    }
}
