namespace Shared;

/// <summary>Experience that each level of a weapon's attributes takes. Ids run from 1 without gaps.</summary>
[Table]
public sealed partial class CSVMagicWeaponLevel
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Experience in all.</summary>
        public int nAttrExp;
        /// <summary>The same for passive skills.</summary>
        public int nPassiveSkillExp;
    }
}
