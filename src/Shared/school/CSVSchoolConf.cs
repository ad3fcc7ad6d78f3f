namespace Shared;

/// <summary>Settings of the academy. Row 1 counts.</summary>
[Table]
public sealed partial class CSVSchoolConf
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Power that opens a field.</summary>
        public int nUnlockZhanliLimit;
        public int nUnlockDiamond;
        public int nTrainTime4;
        public int nTrainTime5;
        public string sTrainCostRes;
        /// <summary>Price of a training that keeps a learned skill.</summary>
        public string sTrainCostResKeep;
        /// <summary>Price of each minute skipped.</summary>
        public string sBaseRes;
    }
}
