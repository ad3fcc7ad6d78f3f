namespace Shared;

[Table]
public sealed partial class CSVSchoolConf
{
    public sealed partial class Item
    {
        public int id;
        public int nUnlockZhanliLimit;
        public int nUnlockDiamond;
        public int nTrainTime4;
        public int nTrainTime5;
        public string sTrainCostRes;
        public string sTrainCostResKeep;
        public string sBaseRes;
    }
}
