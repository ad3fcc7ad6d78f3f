namespace Shared;

/// <summary>The sets of runes.</summary>
[Table]
public sealed partial class CSVRuneSet
{
    public sealed partial class Item
    {
        public int id;
        public string name;
        public string strIcon;
        /// <summary>Skill of two pieces.</summary>
        public int nTwoEffect;
        /// <summary>Skill of four.</summary>
        public int nFourEffect;
        public int nFourEffect2;
    }
}
