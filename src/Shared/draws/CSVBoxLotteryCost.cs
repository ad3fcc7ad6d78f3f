/*
 * Ties costs to a group and a use count; the row id is separate from the group, so several rows
 * can share one.
 */
namespace Shared;

/// <summary>What opening boxes costs.</summary>
[Table]
public sealed partial class CSVBoxLotteryCost
{
    public sealed partial class Item
    {
        public int id;
        public int nGroupID;
        [Last(2)] public int[] arrCost;
        public int nUseCount;
        [Last(2)] public int[] nUiParam;
    }
}
