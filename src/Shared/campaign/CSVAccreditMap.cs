namespace Shared;

/// <summary>The four dispatch maps.</summary>
[Table]
public sealed partial class CSVAccreditMap
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        /// <summary>Power that a general needs there.</summary>
        public int nFightingMin;
    }
}
