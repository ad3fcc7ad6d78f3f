namespace Shared;

/// <summary>Diamonds that inheritance between cards costs, by quality and advance.</summary>
[Table]
public sealed partial class CSVSmriti
{
    public sealed partial class Item
    {
        public int id;
        public int nQuality;
        public int nAdvLevel;
        /// <summary>Inheritance of the first grade.</summary>
        public int nNeedDiamond;
        /// <summary>Of the second grade.</summary>
        public int nSuperNeedDiamond;
        /// <summary>Exchange of two weapons; the row is the first weapon's enhance level.</summary>
        public int nWeaponNeedDiamond;
        /// <summary>Exchange of an awakening.</summary>
        public int nJueXingNeedDiamond;
    }
}
