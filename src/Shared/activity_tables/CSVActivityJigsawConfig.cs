namespace Shared;

[Table]
public sealed partial class CSVActivityJigsawConfig
{
    public sealed partial class Item
    {
        public int id;
        public string strReward1;
        public string strReward2;
        public string strReward3;
        public string strReward4;
        public string strCardPath;
        public string strColorPicItemPath;
        public string strGrayPicItemPath;
    }
}
