namespace Shared;

[Table]
public sealed partial class CSVCardSpecial
{
    public sealed partial class Item
    {
        public int id;
        public int nSrcCardID;
        public string strFX;
        public int nIconFlag;
    }
}
