namespace Shared;

/// <summary>Cards that count as another one when a weapon resonates.</summary>
[Table]
public sealed partial class CSVCardMask
{
    public sealed partial class Item
    {
        public int id;
        public int nTrueID;
    }
}
