namespace Shared;

[Table]
public sealed partial class CSVMainPlayerActivitySubCustom
{
    public sealed partial class Item
    {
        public int id;
        public string strTitleName;
        public int nActivityID;
        public string strPath;
        public string strParam;
        public int nAwardType;
    }
}
