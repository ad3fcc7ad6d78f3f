namespace Shared;

[Table]
public sealed partial class CSVChallengeCost
{
    public sealed partial class Item
    {
        public int id;
        public int nNeedItemNumYong;
        public int nNeedItemNumZhi;
        public int nNeedItemNumLi;
        public int nNeedItemNumTi;
        public int nNeedItemNumXin;
    }
}
