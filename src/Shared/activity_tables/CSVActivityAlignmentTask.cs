namespace Shared;

/// <summary>Tasks for both sides of such a bond.</summary>
[Table]
public sealed partial class CSVActivityAlignmentTask
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nCompleteValue;
        public int nRewardId;
        public int nRewardScore;
        public int nTeamTask;
        public string sTaskTitle;
    }
}
