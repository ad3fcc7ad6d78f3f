namespace Shared;

/// <summary>Where a resource can be had: the sources that its tip offers.</summary>
[Table]
public sealed partial class CSVCommonResSource
{
    public sealed partial class Item
    {
        public int id;
        public int nResType;
        public string strResDesc;
        /// <summary>System that must be open; 0 for none.</summary>
        public int nGainSys;
        /// <summary>Window to open and its two parameters.</summary>
        [Last(2)] public int[] nGainUI;
        public string strGainUITitle;
        public string strGainUIDesc;
        public string strGainUIIcon;
    }
}
