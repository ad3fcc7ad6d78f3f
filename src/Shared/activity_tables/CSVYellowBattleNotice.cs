namespace Shared;

[Table]
public sealed partial class CSVYellowBattleNotice
{
    public sealed partial class Item
    {
        public int id;
        public int nParam;
        public string strText;
    }
}
