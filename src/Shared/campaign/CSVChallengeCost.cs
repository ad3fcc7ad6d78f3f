namespace Shared;

/// <summary>Trial tokens that a material card costs, by card.</summary>
[Table]
public sealed partial class CSVChallengeCost
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Tokens of the first trial, and so on.</summary>
        public int nNeedItemNumYong;
        public int nNeedItemNumZhi;
        public int nNeedItemNumLi;
        public int nNeedItemNumTi;
        public int nNeedItemNumXin;
    }
}
