namespace Shared;

[Table]
public sealed partial class CSVActivityRichCardProbability
{
    public sealed partial class Item
    {
        public int id;
        public int nMultiplier;
        public float fPercent;
    }
}
