namespace Shared;

/// <summary>Values of designed generals.</summary>
[Table]
public sealed partial class CSVCustomCardMainContent
{
    public sealed partial class Item
    {
        public int id;
        public string strDropPackageValue;
    }
}
