namespace Shared;

/// <summary>Letter templates that mails and rewards name.</summary>
[Table]
public sealed partial class CSVMail
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nTextID;
        public string strTitle;
        /// <summary>May hold {0}, {1} and so on, which the mail fills.</summary>
        public string strText;
        public string strSendName;
        /// <summary>The set of attachments that comes with it.</summary>
        public int nAttachmentType;
        public int nAttachmentCount;
    }
}
