namespace Shared;

/// <summary>The techs of a soldier, four levels each.</summary>
[Table]
public sealed partial class CSVTech
{
    public sealed partial class Item
    {
        public int id;
        public int nLevel1ID;
        public int nLevel2ID;
        public int nLevel3ID;
        public int nLevel4ID;
        public string strTechName;
        public string strTechImg;
        public string strDesc;
    }
}
