/*
 * Lays out a table row as three parallel groups of five columns, for levels, sub cards and cards
 * to get, with an icon beside them.
 */
namespace Shared;

/// <summary>Battles of up to five levels in a row.</summary>
[Table]
public sealed partial class CSVLevelBossBattle
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>
        /// A row may chain fewer than five levels, so code that walks these columns must allow for
        /// unused ones.
        /// </summary>
        public int nSubLevel1;
        public int nSubLevel2;
        public int nSubLevel3;
        public int nSubLevel4;
        public int nSubLevel5;
        public int nSubCard1;
        public int nSubCard2;
        public int nSubCard3;
        public int nSubCard4;
        public int nSubCard5;
        public int nGetCardID1;
        public int nGetCardID2;
        public int nGetCardID3;
        public int nGetCardID4;
        public int nGetCardID5;
        /// <summary>
        /// Text despite the n prefix, not a numeric id.
        /// </summary>
        public string nBossIcon;
    }
}
