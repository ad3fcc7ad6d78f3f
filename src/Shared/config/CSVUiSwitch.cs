namespace Shared;

[Table]
public sealed partial class CSVUiSwitch
{
    public sealed partial class Item
    {
        public int id;
        public int nUiType;
        public int nParam1;
        public int nParam2;
        public int nzhanli;
        public string strNotes;
    }
}
