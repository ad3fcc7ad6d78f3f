namespace Shared;

[Table]
public sealed partial class CSVEvaluateConfig
{
    public sealed partial class Item
    {
        public int id;
        public string strZhanliLimit;
        public string strReward;
    }
}
