namespace Shared;

/// <summary>Formations that counter each other.</summary>
[Table]
public sealed partial class CSVBattleFormationExtraPassiveSkill
{
    public sealed partial class Item
    {
        public int id;
        public int nBFType1;
        /// <summary>Skill of every warrior in the first formation when it meets the second.</summary>
        public int nExPSkill1;
        public int nBFType2;
        /// <summary>The same for the second formation.</summary>
        public int nExPSkill2;
        public int nEffect;
    }
}
