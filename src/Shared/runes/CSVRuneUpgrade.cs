namespace Shared;

[Table]
public sealed partial class CSVRuneUpgrade
{
    public sealed partial class Item
    {
        public int id;
        public int nLevel;
        public string strStone;
        public string strCardSoul;
        public string strDesc;
    }
}
