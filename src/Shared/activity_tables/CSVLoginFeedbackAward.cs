namespace Shared;

/// <summary>Letters for players who come back.</summary>
[Table]
public sealed partial class CSVLoginFeedbackAward
{
    public sealed partial class Item
    {
        public int id;
        public int nAwardMail;
        public string strInfo;
    }
}
