namespace Shared;

[Table]
public sealed partial class CSVBattleWeatherPool
{
    public sealed partial class Item
    {
        public int id;
        public int nPool;
        public int nWeatherId;
        public int nRound;
    }
}
