namespace Shared;

[Table]
public sealed partial class CSVCustomSubActivity
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nTargetActID;
        public string strName;
        public string strTexBG;
        public int nCmdID;
        public string strCmdParam;
    }
}
