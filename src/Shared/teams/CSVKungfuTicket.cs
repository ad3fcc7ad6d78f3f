namespace Shared;

/// <summary>Kungfu runs a day: a row for each.</summary>
[Table]
public sealed partial class CSVKungfuTicket
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Diamonds.</summary>
        public int iNormalEntrance;
        public int iVipEntrance;
    }
}
