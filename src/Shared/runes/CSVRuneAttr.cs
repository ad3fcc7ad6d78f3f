namespace Shared;

[Table]
public sealed partial class CSVRuneAttr
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public string strStart;
        public string strMax;
        public string strAdd;
        public int nPassive;
    }
}
