namespace Shared;

/// <summary>When the game asks for a rating in the store. Only row 0 counts.</summary>
[Table]
public sealed partial class CSVEvaluateConfig
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Powers at which it asks.</summary>
        public string strZhanliLimit;
        public string strReward;
    }
}
