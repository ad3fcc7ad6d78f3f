/*
 * Holds weighted prize lines that BorderPrizes turns into chances and amounts.
 */
namespace Shared;

/// <summary>Contents of the fate draw.</summary>
[Table]
public sealed partial class CSVRebelfateLotteryList
{
    public sealed partial class Item
    {
        public int id;
        public int nRBLotteryID;
        public int nResType;
        public int nResSubType;
        /// <summary>
        /// BorderPrizes.All divides this by the sum over all rows: 20 in a sum of 100 gives 0.2, so
        /// changing one weight shifts the other rows' chances too.
        /// </summary>
        public int nWeight;
        /// <summary>
        /// BorderPrizes.Amounts pairs each sub-weight with the count of the same number, so keep
        /// the pairs together.
        /// </summary>
        public int nSubWeight1;
        public int nResCount1;
        public int nSubWeight2;
        public int nResCount2;
        public int nSubWeight3;
        public int nResCount3;
        public int nSubWeight4;
        public int nResCount4;
    }
}
