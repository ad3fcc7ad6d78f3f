namespace Shared;

/// <summary>The roads between cities, for both directions.</summary>
[Table]
public sealed partial class CSVCupCountryPaths
{
    public sealed partial class Item
    {
        public int id;
        public int nFromCity;
        public int nTarCity;
        /// <summary>Points x|y|z up to the first NULL.</summary>
        public string strPath1;
        public string strPath2;
        public string strPath3;
        public string strPath4;
        public string strPath5;
        public string strPath6;
        public string strPath7;
        public string strPath8;
        public string strPath9;
        public string strPath10;
        public string strPath11;
        public string strPath12;
        public string strPath13;
        public string strPath14;
        public string strPath15;
        public string strPath16;
        public string strPath17;
        public string strPath18;
        public string strPath19;
        public string strPath20;
        public string strPath21;
        public string strPath22;
        public string strPath23;
        public string strPath24;
        public string strPath25;
    }
}
