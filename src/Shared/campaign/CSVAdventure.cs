namespace Shared;

[Table]
public sealed partial class CSVAdventure
{
    public sealed partial class Item
    {
        public int id;
        public int nTriggerType;
        public int nTriggerValue;
        public int nSize;
        public int nSizeID;
        public string strTitle;
        public string strText;
    }
}
