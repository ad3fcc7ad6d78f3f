namespace Shared;

[Table]
public sealed partial class CSVResProductUnit
{
    public sealed partial class Item
    {
        public int id;
        public int nIndex;
        public int nLevel;
        public string strName;
        public int nNeedLevel;
        public int nCardSoul;
        public int nMoney;
        public int nRate;
    }
}
