namespace Shared;

/// <summary>World bosses for tests.</summary>
[Table(Preloaded = false)]
public sealed partial class CSVGlobalBossTest
{
    public sealed partial class Item
    {
        public int id;
        public int nid;
        public int nnowhp;
        public int bcanattack;
    }
}
