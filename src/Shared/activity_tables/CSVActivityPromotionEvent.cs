namespace Shared;

/// <summary>What happens on the squares of the promotion board.</summary>
[Table]
public sealed partial class CSVActivityPromotionEvent
{
    public sealed partial class Item
    {
        public int id;
        public int nEventType;
        [Last(2)] public int[] arrtEventParams;
    }
}
