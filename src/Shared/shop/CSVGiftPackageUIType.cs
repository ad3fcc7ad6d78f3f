namespace Shared;

[Table]
public sealed partial class CSVGiftPackageUIType
{
    public sealed partial class Item
    {
        public int id;
        public string name;
        public int nItemType;
        public int nRefreshID;
        public int CountdownParam;
        public string strCountdownDesc;
        public string smallImg;
        public string bigImg;
        public int showPrompt;
        public int nQuailty;
    }
}
