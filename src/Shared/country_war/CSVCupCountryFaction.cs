namespace Shared;

[Table]
public sealed partial class CSVCupCountryFaction
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        [Last(3)] public int[] nColor;
        [Last(3)] public int[] nTextColor;
    }
}
