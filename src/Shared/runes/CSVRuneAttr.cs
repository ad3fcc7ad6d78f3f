namespace Shared;

/// <summary>The attributes of runes. Lists go by quality.</summary>
[Table]
public sealed partial class CSVRuneAttr
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public string strStart;
        /// <summary>Highest value as a second attribute.</summary>
        public string strMax;
        /// <summary>Growth of a main attribute with each upgrade.</summary>
        public string strAdd;
        public int nPassive;
    }
}
