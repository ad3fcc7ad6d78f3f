namespace Shared;

/// <summary>Settings of the cross-server war, by region.</summary>
[Table]
public sealed partial class CSVGlobalWar
{
    public sealed partial class Item
    {
        public int id;
        public int nDeployTime;
        public int nBattleTime;
        public int nMasterServerID;
        public int nMasterServerTestID;
        public int nPlayerCountPerRoom;
        public string strName;
        public int nMinFinghting;
        public int nMaxMatchTime;
        public int nMaxMakePairTime;
        public int nMaxZhanliLevelDiff;
        public int nEnterAutoTime;
        public int nBattleCount;
        public int nKickOffTime;
        public int nPunishTime;
    }
}
