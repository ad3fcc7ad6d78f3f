namespace Shared;

[Table]
public sealed partial class CSVDivinationGlobalCfg
{
    public sealed partial class Item
    {
        public int id;
        public int nDailyFree;
        public string nGuideBook;
        public int nGuideFree;
    }
}
