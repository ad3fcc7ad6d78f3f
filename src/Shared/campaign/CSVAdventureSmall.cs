namespace Shared;

/// <summary>Adventures that arrive as a letter.</summary>
[Table]
public sealed partial class CSVAdventureSmall
{
    public sealed partial class Item
    {
        public int id;
        public string strMsgText;
        /// <summary>Picture of the sender.</summary>
        public string strSprite;
        public string strSenderName;
        /// <summary>1 is a card; nRewardValue is the amount or the card.</summary>
        public int nRewardType;
        public int nRewardValue;
    }
}
