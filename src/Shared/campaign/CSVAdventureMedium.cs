namespace Shared;

/// <summary>Adventures of one picture.</summary>
[Table]
public sealed partial class CSVAdventureMedium
{
    public sealed partial class Item
    {
        public int id;
        public string strMsgText;
        public string strSprite;
        /// <summary>1 is a card; nRewardValue is the amount or the card.</summary>
        public int nRewardType;
        public int nRewardValue;
    }
}
