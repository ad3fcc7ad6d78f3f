namespace Shared;

/// <summary>How the weather changes during a battle: the rows of a pool follow one another.</summary>
[Table]
public sealed partial class CSVBattleWeatherPool
{
    public sealed partial class Item
    {
        /// <summary>The pool times 10000, the order times 100, and the weather, 0 for clear.</summary>
        public int id;
        /// <summary>Pool that the attacking troop names.</summary>
        public int nPool;
        public int nWeatherId;
        public int nRound;
    }
}
