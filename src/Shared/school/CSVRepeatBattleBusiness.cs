namespace Shared;

[Table]
public sealed partial class CSVRepeatBattleBusiness
{
    public sealed partial class Item
    {
        public int id;
        public int nNeedMoney;
        public int nGetCount;
    }
}
