namespace Shared;

[Table]
public sealed partial class CSVZhanliLevel
{
    public sealed partial class Item
    {
        public int id;
        public int nZhanliLimit;
        public string strTitle;
        public int nAddOrder;
        public int nOrderLimit;
        public int nTroopLimit;
        public int nEquipmentLimit1;
        public int nEquipmentLimit2;
        public int nEquipmentLimit3;
        public double fRestore;
        public double nZl2Bl;
        public int nVotePrestige;
        public int nVoteReward;
        public double nBuyResCostRate;
        public int nJoinShanzeiAddCount;
        public int nResAttack;
        public double fFactor;
        public string strTitleText;
        public string strTitleNumber;
        public string strCityText;
        public string strCityNumber;
        public string strUITexName;
    }
}
