namespace Shared;

/// <summary>Pictures for designed generals.</summary>
[Table]
public sealed partial class CSVCustomCardPicture
{
    public sealed partial class Item
    {
        public int id;
        public int nSexType;
        public int nType;
        public string sPath;
        public int cardid;
    }
}
