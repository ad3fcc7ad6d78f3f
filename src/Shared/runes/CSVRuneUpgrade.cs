namespace Shared;

/// <summary>What upgrading runes costs, lists by quality.</summary>
[Table]
public sealed partial class CSVRuneUpgrade
{
    public sealed partial class Item
    {
        public int id;
        public int nLevel;
        /// <summary>Dust of all levels up to this one.</summary>
        public string strStone;
        /// <summary>Souls of all levels up to this one.</summary>
        public string strCardSoul;
        public string strDesc;
    }
}
