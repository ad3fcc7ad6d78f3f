namespace Shared;

/// <summary>Attributes that smelting can give.</summary>
[Table]
public sealed partial class CSVMagicWeaponSmeltAttr
{
    public sealed partial class Item
    {
        public bool IsTop(int value) => value >= nQdtgMin && value <= nQdtgMax;

        public int id;
        /// <summary>1 and 2 put a label in front.</summary>
        public int nType;
        /// <summary>A good result lies between these two.</summary>
        public int nQcblMin;
        public int nQcblMax;
        /// <summary>A top result lies between these two.</summary>
        public int nQdtgMin;
        public int nQdtgMax;
        /// <summary>Power of each point.</summary>
        public float fZhanliFactor;
        public int nPassiveSkill;
        /// <summary>{0} is the value.</summary>
        public string strDesc;
    }
}
