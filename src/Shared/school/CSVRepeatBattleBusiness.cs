namespace Shared;

/// <summary>Sweeps that can be bought.</summary>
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
