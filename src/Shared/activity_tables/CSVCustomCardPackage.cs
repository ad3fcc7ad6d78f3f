namespace Shared;

/// <summary>Packages for designing a general.</summary>
[Table]
public sealed partial class CSVCustomCardPackage
{
    public sealed partial class Item
    {
        public int id;
        public string strParam;
        public string strComValue;
        public string strCondition;
        public string strExParam;
    }
}
