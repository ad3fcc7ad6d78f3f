namespace Shared;

/// <summary>News of the yellow battle. Ids run from 1 without gaps.</summary>
[Table]
public sealed partial class CSVYellowBattleNotice
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>What happened.</summary>
        public int nParam;
        /// <summary>{0} is the player.</summary>
        public string strText;
    }
}
