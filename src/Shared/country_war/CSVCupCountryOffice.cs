namespace Shared;

[Table]
public sealed partial class CSVCupCountryOffice
{
    public sealed partial class Item
    {
        public int id;
        public string strOfficeTitle;
    }
}
