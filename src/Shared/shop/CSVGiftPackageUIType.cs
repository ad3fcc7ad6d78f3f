namespace Shared;

/// <summary>The pages of the gift window.</summary>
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
        /// <summary>Banner; [countdown] becomes the time left.</summary>
        public string strCountdownDesc;
        public string smallImg;
        public string bigImg;
        /// <summary>1 raises red dots.</summary>
        public int showPrompt;
        public int nQuailty;
    }
}
