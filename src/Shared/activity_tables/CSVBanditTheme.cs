namespace Shared;

/// <summary>The bandits' themes.</summary>
[Table]
public sealed partial class CSVBanditTheme
{
    public sealed partial class Item
    {
        public int id;
        public int nPassive;
        public string strBossName;
        public string strBossTexPath;
        public string strBacgroundPath;
        public string strExplain;
    }
}
