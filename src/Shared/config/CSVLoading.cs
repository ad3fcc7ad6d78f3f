namespace Shared;

/// <summary>Tips of the loading screen.</summary>
[Table]
public sealed partial class CSVLoading
{
    public sealed partial class Item
    {
        public int id;
        public string strDesc;
    }
}
