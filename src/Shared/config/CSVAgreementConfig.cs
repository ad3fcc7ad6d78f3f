namespace Shared;

/// <summary>
/// The legal texts and their pages, one row per distribution channel;
/// row 9999 serves every channel without its own.
/// </summary>
[Table]
public sealed partial class CSVAgreementConfig
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Title of the user agreement on the permission screen.</summary>
        public string strUserName;
        public string strUserAgreement;
        public string strPrivacyName;
        public string strPrivacyAgreement;
        public string strChildPrivacyName;
        public string strChildPrivacyAgreement;
        public string strAgeName;
        public string strAgeAgreement;
        /// <summary>Web page that the permission screen opens for the user agreement.</summary>
        public string strUserUrlPath;
        /// <summary>Web page of the privacy policy.</summary>
        public string strPrivacyUrlPath;
    }
}
