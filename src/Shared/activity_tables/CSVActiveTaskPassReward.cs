namespace Shared;

/// <summary>Rewards that pass levels name.</summary>
[Table]
public sealed partial class CSVActiveTaskPassReward
{
    public sealed partial class Item
    {
        public int id;
        public string strReward1;
        public string strReward2;
    }
}
