namespace Shared;

[Table]
public sealed partial class CSVAdventureMedium
{
    public sealed partial class Item
    {
        public int id;
        public string strMsgText;
        public string strSprite;
        public int nRewardType;
        public int nRewardValue;
    }
}
