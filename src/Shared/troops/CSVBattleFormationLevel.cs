namespace Shared;

[Table]
public sealed partial class CSVBattleFormationLevel
{
    public sealed partial class Item
    {
        public int id;
        public int nFormationID;
        public int nLevel;
        public string strLevelName;
        public int nSkillID1;
        public int nSkillID2;
        public int nSkillID3;
        public int nSkillID4;
        public int nSkillID5;
        public int nWuli;
        public int nZhili;
        public int nBingli;
        [Last(2)] public int[] arrCost;
        [Last(2)] public int[] arrCost2;
        public string NameBF;
    }
}
