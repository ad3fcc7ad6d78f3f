namespace Shared;

[Table]
public sealed partial class CSVGlobalBoss
{
    public sealed partial class Item
    {
        public int id;
        [Last(5)] public int[] OpenTime;
        [Last(5)] public int[] CloseTime;
        [Last(5)] public int[] AttackCloseTime;
        public int nMasterServerID;
        public int nFreePhysicalPower;
        public int nFreePhysicalPowerTime;
        public int nFreePhysicalPowerLimit;
        public int nMaxPhysicalPower;
        public int nBuyPhysicalPowerCount;
        public string nBuyPhysicalPower;
        [Last(1)] public int[] nBuyPhysicalRes;
        public int nLimitBattleTimes;
        public int nRankingValue;
        public string nTotalKillStr;
        public int nDamageCoefficient;
        public int nShopId;
        public int nActivityId;
        public string sBossPassiveSkill;
    }
}
