namespace Shared;

[Table]
public sealed partial class CSVCardMask
{
    public sealed partial class Item
    {
        public int id;
        public int nTrueID;
    }
}
