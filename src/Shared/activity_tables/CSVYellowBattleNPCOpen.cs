namespace Shared;

[Table]
public sealed partial class CSVYellowBattleNPCOpen
{
    public sealed partial class Item
    {
        public int id;
        public string strZhanli;
        public string strName;
        public string strDesc;
    }
}
