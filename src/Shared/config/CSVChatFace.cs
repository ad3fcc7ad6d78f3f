namespace Shared;

[Table]
public sealed partial class CSVChatFace
{
    public sealed partial class Item
    {
        public int id;
        public string StrIndex;
        public string strPath;
        public int iOffset;
    }
}
