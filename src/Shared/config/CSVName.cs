namespace Shared;

/// <summary>Parts of random player names: a row adds to any of the three lists.</summary>
[Table]
public sealed partial class CSVName
{
    public sealed partial class Item
    {
        public int id;
        public string strSurname;
        public string strManName;
        public string strFemaleName;
    }
}
