namespace Shared;

[Table]
public sealed partial class CSVAdventureSmall
{
    public sealed partial class Item
    {
        public int id;
        public string strMsgText;
        public string strSprite;
        public string strSenderName;
        public int nRewardType;
        public int nRewardValue;
    }
}
