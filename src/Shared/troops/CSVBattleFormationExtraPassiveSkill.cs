namespace Shared;

[Table]
public sealed partial class CSVBattleFormationExtraPassiveSkill
{
    public sealed partial class Item
    {
        public int id;
        public int nBFType1;
        public int nExPSkill1;
        public int nBFType2;
        public int nExPSkill2;
        public int nEffect;
    }
}
