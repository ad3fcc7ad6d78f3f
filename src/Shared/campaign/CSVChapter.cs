namespace Shared;

/// <summary>What the place of a chapter looks like.</summary>
[Table]
public sealed partial class CSVChapter
{
    public sealed partial class Item
    {
        /// <summary>The nMap of its levels.</summary>
        public int id;
        /// <summary>The picture under the campaign map.</summary>
        public string strChart;
        /// <summary>The scene of its battles; empty for the usual ones.</summary>
        public string strField;
        /// <summary>0 for clear skies.</summary>
        public int nWeatherPool;
    }
}
