namespace Shared;

/// <summary>Extra rewards of the guild's treasure bowl, by members who put something in.</summary>
[Table]
public sealed partial class CSVGuildJubaopenExtraReward
{
    public sealed partial class Item
    {
        public int id;
        public int nMemCount;
        /// <summary>Orders for everybody.</summary>
        public int nJunling;
    }
}
