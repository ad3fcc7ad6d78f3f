namespace Shared;

[Table]
public sealed partial class CSVCardAvatar
{
    public sealed partial class Item
    {
        public int id;
        public string avatarId;
        public string bgId;
        public string strName;
    }
}
