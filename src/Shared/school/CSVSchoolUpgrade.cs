namespace Shared;

/// <summary>The levels of the academy.</summary>
[Table]
public sealed partial class CSVSchoolUpgrade
{
    public sealed partial class Item
    {
        /// <summary>The same as nLevel.</summary>
        public int id;
        public int nLevel;
        public string strName;
        public string strResCost;
        public int strUpgradeTime;
        public int nReduceTrainTime;
        public int nDropBag;
        public string strDesc;
        public string strTex;
    }
}
