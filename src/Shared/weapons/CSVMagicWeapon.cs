namespace Shared;

/// <summary>The weapons of generals.</summary>
[Table]
public sealed partial class CSVMagicWeapon
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public int nQuality;
        /// <summary>0 fits everybody, 1 blade, 2 sword, 3 pike, 4 bow, 5 fan.</summary>
        public int nType;
        public int nAttrLootID;
        /// <summary>Highest level of its attributes.</summary>
        public int nAttrMaxLev;
        /// <summary>Highest level of its passive skills.</summary>
        public int nPassiveMaxLev;
        public string strSprite;
        public string strDesc;
    }
}
