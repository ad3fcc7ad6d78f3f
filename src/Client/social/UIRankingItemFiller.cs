using Engine;

namespace Client;

/// <summary>A row of a ranking with any number of columns.</summary>
public class UIRankingItemFiller : UIDragBaseItem
{
    public class UIData
    {
        public int rank;
        public List<string> labels = [];
        public Color color;

        /// <summary>The player's own row.</summary>
        public bool bMyself;
    }

    public void SetData(UIData? kData) => Unfinished.Request();
}
