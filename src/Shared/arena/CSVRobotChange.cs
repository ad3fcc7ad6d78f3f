namespace Shared;

/// <summary>What bots are worth.</summary>
[Table]
public sealed partial class CSVRobotChange
{
    public sealed partial class Item
    {
        public int id;
        public int nCost;
        public int nSoul;
        public int nBlood;
    }
}
