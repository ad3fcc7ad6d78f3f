namespace Shared;

/// <summary>Generals that a kungfu pick offers.</summary>
[Table]
public sealed partial class CSVKungfuWarriorCard
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Weight.</summary>
        public int iProb;
        public string strCards;
        public int iPool;
    }
}
