namespace Shared;

[Table]
public sealed partial class CSVCupCountryZengyi
{
    public sealed partial class Item
    {
        public int id;
        public int bSpecial;
        public int costTie;
        public int costMu;
        public int nAddRate;
        public string strDesc;
    }
}
