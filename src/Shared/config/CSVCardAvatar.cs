namespace Shared;

/// <summary>The looks a player can take from an owned card.</summary>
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
