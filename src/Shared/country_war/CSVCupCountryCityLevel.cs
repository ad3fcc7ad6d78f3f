namespace Shared;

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
