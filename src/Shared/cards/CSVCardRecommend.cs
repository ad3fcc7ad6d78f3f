namespace Shared;

/// <summary>Generals that go well with a card.</summary>
[Table]
public sealed partial class CSVCardRecommend
{
    public sealed partial class Item
    {
        public int id;
        public int nCardId;
        public int nRecommendId1;
        public int nRecommendId2;
        public int nRecommendId3;
        public int nRecommendId4;
    }
}
