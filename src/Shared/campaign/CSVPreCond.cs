namespace Shared;

/// <summary>What must hold when a battle begins, or a passive skill stays off.</summary>
[Table]
public sealed partial class CSVPreCond
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>
        /// 1 at least nParam2 warriors of arm nParam1, 2 of the nation, 3 with the troop id, 4 of the style,
        /// 5 of that quality or better, 6 of the gender, 7 all five troop ids, 8 fewer warriors than the enemy.
        /// </summary>
        public int nType;
        /// <summary>0 own side, 1 the other.</summary>
        public int nTargetSide;
        public int nParam1;
        public int nParam2;
        public int nParam3;
        public int nParam4;
        public int nParam5;
    }
}
