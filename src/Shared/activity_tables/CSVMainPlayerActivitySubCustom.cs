namespace Shared;

/// <summary>Entries of the events after servers were merged.</summary>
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
        /// <summary>0 shows the activity's red dot.</summary>
        public int nAwardType;
    }
}
