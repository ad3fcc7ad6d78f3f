namespace Shared;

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
        public int nPeriodDuration;
        public int nPreDuration;
        public int nVoteDuration;
        public int nBattleDuration;
        public int nRaoxiCostBingli;
        [Last(4)] public int[] arrWallInfo;
        [Last(4)] public int[] arrBound;
        [Last(2)] public int[] arrEngCost;
        [Last(2)] public int[] arrDmgRate;
        [Last(2)] public int[] arrQixieDmg;
        public int nMoveShanzeiCost;
        public int nDmg2Zg;
        public int nCf2Zg;
        public int nBuyBlCostLc;
        [Last(2)] public int[] arrResMax;
        [Last(5)] public int[] arrBuyResCost;
        [Last(2)] public int[] arrBuyResAdd;
        [Last(2)] public int[] arrQixieRate;
        [Last(2)] public int[] arrQixieFinalRate;
        public int nTeamCap;
        public int nTeamWaitTime;
        public int nTeamCloseTime;
        public int nZhujunInitCityCnt;
        public int nZhjunCloseCityCnt;
        public int nZhujunOneBl;
        public int nShanzeiOneBl;
        public int nTuzhuOneBl;
        public int nResourcePeriod;
        [Last(4)] public int[] nShanzeiPeriod;
        [Last(2)] public int[] nInitRes;
        public double dMoveTimeRate;
        public double dRaoxiTimeRate;
        public double dZGRewardRetio;
        public int nDefenceRandMinBingli;
        public string strBuff1Description;
        public string strBuff2Description;
        public string strBuff3Description;
        public string strBuff4Description;
        public int nDmgThreshold;
        public double fDmgReduceRate;
        public int nChengfangPeriod;
        public int nElectZhanliMin;
        public int nElectMoneyMin;
        public int nElectMoneyMax;
        public int nZhanli2Prestige;
        public int nElectMoney2Prestige;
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
        [Last(2)] public int[] arrJoinShanzeiInitRes;
        public double nJoinShanzeiRewardReduceRate;
        public int nJoinShanzeiCost;
        public int nShanzeiAssistant2Zg;
        [Last(2)] public int[] arrShanzeiMoveCostRes;
        public int nOfficerTagCountMax;
        public int nReturnElectMoneyMail;
        public int nMinImpeachJunjie;
        public double nImpeachRate;
        public int nMinZhanliRate;
        public int nImpeachTime;
        [Last(2)] public int[] arrBookJoinShanzeiReward;
        public int nSZGatherTime;
        public double nSZBuyResCostRatdouble;
        [Last(1)] public int[] arrNightProtectStartTime;
        public int nNightProtectTime;
        public int nNightProtectGate;
    }
}
