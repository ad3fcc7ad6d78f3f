namespace Shared;

/// <summary>What happens on the squares of the travel board.</summary>
[Table]
public sealed partial class CSVActivityMonopolyEvent
{
    public sealed partial class Item
    {
        public int id;
        public int nEventType;
        [Last(2)] public int[] arrtEventParams;
    }
}
