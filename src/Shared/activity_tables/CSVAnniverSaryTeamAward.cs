namespace Shared;

/// <summary>Awards of the anniversary's team boss.</summary>
[Table]
public sealed partial class CSVAnniverSaryTeamAward
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Boss that the award belongs to.</summary>
        public int nAnniverSaryTeamId;
        /// <summary>1 goes by rank, up to the place in nParam1.</summary>
        public int nType;
        public int nParam1;
        public int nParam2;
        public int nAwardMail;
        public string strAward1;
        public string strAward2;
        public string strAward3;
    }
}
