namespace Shared;

/// <summary>The levels of the battle array, from 0 without gaps and in order.</summary>
[Table]
public sealed partial class CSVBattleArrayLevel
{
    /// <summary>The level that an experience reaches.</summary>
    public int LevelOf(int experience)
    {
        for (var level = m_kItems.Count - 1; experience > 0 && GetItem(level) is { } row; level--)
        {
            if (row.nNeedBattleGroove <= experience)
            {
                return level;
            }
        }

        return 0;
    }

    public sealed partial class Item
    {
        public int id;
        public string sLevel;
        public string sName;
        /// <summary>Added share of every ability, in ten-thousandths.</summary>
        public int nAttr;
        public int nBingli;
        /// <summary>Experience in all.</summary>
        public int nNeedBattleGroove;
        public int nBattleGrooveBase;
        public int nCardSoulBase;
        /// <summary>Merit that an upgrade from here costs.</summary>
        public int nCostZhangongQuan;
        public string sPic;
    }
}
