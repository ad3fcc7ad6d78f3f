namespace Shared;

/// <summary>The jigsaws.</summary>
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
        /// <summary>The whole picture.</summary>
        public string strCardPath;
        /// <summary>Its pieces are this path and their number; so for the grey ones.</summary>
        public string strColorPicItemPath;
        public string strGrayPicItemPath;
    }
}
