namespace Shared;

/// <summary>Titles of the offices: 0 none, 1 king, 2 minister, 3 commander.</summary>
[Table]
public sealed partial class CSVCupCountryOffice
{
    public sealed partial class Item
    {
        public int id;
        public string strOfficeTitle;
    }
}
