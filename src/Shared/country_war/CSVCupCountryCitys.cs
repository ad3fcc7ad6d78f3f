namespace Shared;

[Table]
public sealed partial class CSVCupCountryCitys
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public int nFaction;
        public string strShanzeiPos;
        public int nCfInit;
        public int nCfGzValue;
        public int nCfMax;
        public int nTuzhuInit;
        public int nZhshoujun;
        [Last(2)] public int[] nResRate;
        [Last(5)] public int[] arrResZc;
        public int nQixieType;
        public int nAttackZengyiMax;
        public int nDefenceZengyiMax;
        public double dRewardCoeff;
        public int nShanzeiMin;
        public int nShanzeiMax;
        public int nShanzeiGatheredCount;
        public int nZhuchengRecoverSpeed;
        public int nLevelMax;
        public int nSZAddValue;
    }
}
