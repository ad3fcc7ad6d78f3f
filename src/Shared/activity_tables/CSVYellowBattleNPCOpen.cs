namespace Shared;

/// <summary>The leaders of the yellow battle, who appear as its power falls.</summary>
[Table]
public sealed partial class CSVYellowBattleNPCOpen
{
    public sealed partial class Item
    {
        /// <summary>0 heads the list, 1 to 4 are leaders.</summary>
        public int id;
        public string strZhanli;
        public string strName;
        public string strDesc;
    }
}
