namespace Shared;

/// <summary>Levels of the anniversary's team boss.</summary>
[Table]
public sealed partial class CSVAnniverSaryTeamLevel
{
    public sealed partial class Item
    {
        public int id;
        public int nLevelid;
        public string strSkillid;
        public int nChanllageTime;
        public string strBossName;
        public string strBossTexPath;
        public string strBacgroundPath;
        public string strSkillDesc;
    }
}
