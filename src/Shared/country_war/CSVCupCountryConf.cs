namespace Shared;

/// <summary>Settings of the country war, by region.</summary>
[Table]
public sealed partial class CSVCupCountryConf
{
    public sealed partial class Item
    {
        public int id;
        public int nMasterServerID;
        public int nMasterServerTestID;
        public string strVictoryConditions;
        public string strOpenTime;
        /// <summary>Days of a season.</summary>
        public int nPeriodDuration;
        /// <summary>Minutes of preparation, before voting.</summary>
        public int nPreDuration;
        /// <summary>Minutes of voting, before the war.</summary>
        public int nVoteDuration;
        /// <summary>Minutes of war.</summary>
        public int nBattleDuration;
        /// <summary>Grain that a raid costs.</summary>
        public int nRaoxiCostBingli;
        /// <summary>The wall in a siege: from the second on x, y, inner width and width.</summary>
        [Last(4)] public int[] arrWallInfo;
        /// <summary>Bounds of the siege field, from the second on.</summary>
        [Last(4)] public int[] arrBound;
        /// <summary>Energy steps of attackers, their engines and the defenders.</summary>
        [Last(2)] public int[] arrEngCost;
        /// <summary>Energy of spearmen, archers and cavalry.</summary>
        [Last(2)] public int[] arrDmgRate;
        /// <summary>Damage of ladder, catapult and ram.</summary>
        [Last(2)] public int[] arrQixieDmg;
        /// <summary>Seconds of the march against robbers.</summary>
        public int nMoveShanzeiCost;
        /// <summary>Merit for damage in a siege.</summary>
        public int nDmg2Zg;
        public int nCf2Zg;
        /// <summary>Grain that a supply of troops costs.</summary>
        public int nBuyBlCostLc;
        /// <summary>Most of each resource.</summary>
        [Last(2)] public int[] arrResMax;
        /// <summary>Price of a resource pack, by packs already bought.</summary>
        [Last(5)] public int[] arrBuyResCost;
        /// <summary>Iron, wood and grain in a pack.</summary>
        [Last(2)] public int[] arrBuyResAdd;
        /// <summary>Strength that each siege engine adds.</summary>
        [Last(2)] public int[] arrQixieRate;
        /// <summary>Added to that when all engines are held.</summary>
        [Last(2)] public int[] arrQixieFinalRate;
        public int nTeamCap;
        public int nTeamWaitTime;
        /// <summary>Seconds before setting out in which nobody leaves a team.</summary>
        public int nTeamCloseTime;
        public int nZhujunInitCityCnt;
        public int nZhjunCloseCityCnt;
        public int nZhujunOneBl;
        /// <summary>Troops of one robber unit.</summary>
        public int nShanzeiOneBl;
        public int nTuzhuOneBl;
        /// <summary>Seconds.</summary>
        public int nResourcePeriod;
        [Last(4)] public int[] nShanzeiPeriod;
        [Last(2)] public int[] nInitRes;
        public double dMoveTimeRate;
        public double dRaoxiTimeRate;
        /// <summary>Reward for each merit at the season's end.</summary>
        public double dZGRewardRetio;
        public int nDefenceRandMinBingli;
        /// <summary>{0} engine, {1} its strength.</summary>
        public string strBuff1Description;
        public string strBuff2Description;
        public string strBuff3Description;
        /// <summary>The three engines with their strengths, in turn.</summary>
        public string strBuff4Description;
        public int nDmgThreshold;
        public double fDmgReduceRate;
        /// <summary>Seconds in which walls regain strength.</summary>
        public int nChengfangPeriod;
        /// <summary>Power that a candidate for king needs.</summary>
        public int nElectZhanliMin;
        /// <summary>Smallest stake of a candidate.</summary>
        public int nElectMoneyMin;
        public int nElectMoneyMax;
        public int nZhanli2Prestige;
        public int nElectMoney2Prestige;
        /// <summary>Minutes between impeachments by one player.</summary>
        public int nImpeachCD;
        public int nCityConstructCountMax;
        public int nShanzeiGatheredTime;
        public int nOpenConstructCost;
        public int nConstructCostMoney;
        public int nConstructAddExp;
        public int nConstructZhangong;
        public int nShanzeiMoveDuration;
        public int nShanzeiAttackPeriod;
        public float fTagCityAddRate;
        public int nAllyShanzeiCost;
        public int nAllyShanzeiReward;
        /// <summary>Iron, wood and grain for robbers who win a city.</summary>
        [Last(2)] public int[] arrJoinShanzeiInitRes;
        public double nJoinShanzeiRewardReduceRate;
        public int nJoinShanzeiCost;
        public int nShanzeiAssistant2Zg;
        /// <summary>Iron, wood and grain for moving to a distant city.</summary>
        [Last(2)] public int[] arrShanzeiMoveCostRes;
        public int nOfficerTagCountMax;
        public int nReturnElectMoneyMail;
        /// <summary>Lowest rank that can impeach.</summary>
        public int nMinImpeachJunjie;
        public double nImpeachRate;
        public int nMinZhanliRate;
        /// <summary>Minutes of war before the first impeachment.</summary>
        public int nImpeachTime;
        /// <summary>Iron, wood and grain for joining the robbers.</summary>
        [Last(2)] public int[] arrBookJoinShanzeiReward;
        public int nSZGatherTime;
        /// <summary>Factor on pack prices for robbers.</summary>
        public double nSZBuyResCostRatdouble;
        /// <summary>Hour and minute from which small countries are safe.</summary>
        [Last(1)] public int[] arrNightProtectStartTime;
        /// <summary>Minutes.</summary>
        public int nNightProtectTime;
        /// <summary>Most cities of a country that is protected.</summary>
        public int nNightProtectGate;
    }
}
