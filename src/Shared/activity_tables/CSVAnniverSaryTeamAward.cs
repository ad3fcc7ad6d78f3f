namespace Shared;

[Table]
public sealed partial class CSVAnniverSaryTeamAward
{
    public sealed partial class Item
    {
        public int id;
        public int nAnniverSaryTeamId;
        public int nType;
        public int nParam1;
        public int nParam2;
        public int nAwardMail;
        public string strAward1;
        public string strAward2;
        public string strAward3;
    }
}
