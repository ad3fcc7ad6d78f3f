namespace Shared;

/// <summary>The entries of a hub.</summary>
[Table]
public sealed partial class CSVCustomSubActivity
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>1 active tasks, 2 the activity nTargetActID.</summary>
        public int nType;
        public int nTargetActID;
        public string strName;
        public string strTexBG;
        public int nCmdID;
        public string strCmdParam;
    }
}
