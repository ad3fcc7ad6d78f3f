namespace Shared;

/// <summary>The siege engines: 0 ladder, 1 catapult, 2 ram.</summary>
[Table]
public sealed partial class CSVCupCountryQixie
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        /// <summary>Iron, wood and grain.</summary>
        [Last(2)] public int[] nCostRes;
    }
}
