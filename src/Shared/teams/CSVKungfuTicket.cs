namespace Shared;

[Table]
public sealed partial class CSVKungfuTicket
{
    public sealed partial class Item
    {
        public int id;
        public int iNormalEntrance;
        public int iVipEntrance;
    }
}
