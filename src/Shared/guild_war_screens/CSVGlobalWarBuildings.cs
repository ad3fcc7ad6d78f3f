namespace Shared;

/// <summary>The buildings of the cross-server war, 1 to 12.</summary>
[Table]
public sealed partial class CSVGlobalWarBuildings
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        /// <summary>Most defenders.</summary>
        public int nMemCount;
        public int nConquereTime;
        public int nTitleID;
        /// <summary>Points for every nScoreTimeLimit seconds.</summary>
        public int nGetScore;
        public int nScoreTimeLimit;
    }
}
