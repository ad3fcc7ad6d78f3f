namespace Shared;

/// <summary>What the level of a city adds in the country war.</summary>
[Table]
public sealed partial class CSVCupCountryCityLevel
{
    public sealed partial class Item
    {
        public int id;
        public int nNeedCityExp;
        public float fResAddRate;
    }
}
