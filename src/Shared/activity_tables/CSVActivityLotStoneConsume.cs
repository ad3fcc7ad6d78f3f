namespace Shared;

/// <summary>Prices of the stone dial's draws.</summary>
[Table]
public sealed partial class CSVActivityLotStoneConsume
{
    public sealed partial class Item
    {
        /// <summary>0 to 5.</summary>
        public int id;
        public int nNum;
        /// <summary>Diamonds.</summary>
        public int nParam1;
        public int nParam2;
        /// <summary>Tickets.</summary>
        public int nParam3;
        public int nParam4;
    }
}
