namespace Shared;

[Table]
public sealed partial class CSVCupCountryQixie
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        [Last(2)] public int[] nCostRes;
    }
}
