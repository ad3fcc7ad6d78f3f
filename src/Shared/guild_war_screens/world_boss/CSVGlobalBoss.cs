namespace Shared;

/// <summary>Settings of the world boss.</summary>
[Table]
public sealed partial class CSVGlobalBoss
{
    /// <summary>Only the first row counts.</summary>
    public Item? Settings => m_kItems.Values.FirstOrDefault();

    public sealed partial class Item
    {
        public int id;
        /// <summary>Year to second, like the next two.</summary>
        [Last(5)] public int[] OpenTime;
        [Last(5)] public int[] CloseTime;
        /// <summary>End of the fighting.</summary>
        [Last(5)] public int[] AttackCloseTime;
        public int nMasterServerID;
        public int nFreePhysicalPower;
        public int nFreePhysicalPowerTime;
        public int nFreePhysicalPowerLimit;
        public int nMaxPhysicalPower;
        /// <summary>Battle orders in one purchase.</summary>
        public int nBuyPhysicalPowerCount;
        /// <summary>Price of each purchase of the day.</summary>
        public string nBuyPhysicalPower;
        [Last(1)] public int[] nBuyPhysicalRes;
        /// <summary>Fights needed for a reward.</summary>
        public int nLimitBattleTimes;
        public int nRankingValue;
        public string nTotalKillStr;
        public int nDamageCoefficient;
        public int nShopId;
        public int nActivityId;
        public string sBossPassiveSkill;
    }
}
