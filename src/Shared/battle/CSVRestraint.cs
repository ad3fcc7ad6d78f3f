namespace Shared;

/// <summary>Which arm beats which: factors by the attacker's arm.</summary>
[Table]
public sealed partial class CSVRestraint
{
    public sealed partial class Item
    {
        /// <summary>0 spearmen, 1 archers, 2 cavalry, like the three factors.</summary>
        public int id;
        public float fRestraint0;
        public float fRestraint1;
        public float fRestraint2;
    }
}
