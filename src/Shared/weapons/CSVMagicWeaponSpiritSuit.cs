/*
 * Declares the rows of a table that is marked as not preloaded; it adds no lookup of its own.
 */
namespace Shared;

/// <summary>Sets of spirits.</summary>
[Table(Preloaded = false)]
public sealed partial class CSVMagicWeaponSpiritSuit
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public int nUnitCondition;
        public int nUnitSkillID;
        public int nSkillBase;
        public int nSkillAdvance;
    }
}
