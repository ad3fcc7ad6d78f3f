namespace Shared;

[Table]
public sealed partial class CSVMail
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nTextID;
        public string strTitle;
        public string strText;
        public string strSendName;
        public int nAttachmentType;
        public int nAttachmentCount;
    }
}
