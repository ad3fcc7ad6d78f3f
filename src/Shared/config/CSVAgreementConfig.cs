namespace Shared;

[Table]
public sealed partial class CSVAgreementConfig
{
    public sealed partial class Item
    {
        public int id;
        public string strUserName;
        public string strUserAgreement;
        public string strPrivacyName;
        public string strPrivacyAgreement;
        public string strChildPrivacyName;
        public string strChildPrivacyAgreement;
        public string strAgeName;
        public string strAgeAgreement;
        public string strUserUrlPath;
        public string strPrivacyUrlPath;
    }
}
