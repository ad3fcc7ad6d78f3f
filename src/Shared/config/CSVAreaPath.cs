namespace Shared;

[Table]
public sealed partial class CSVAreaPath
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public int nCurMapID;
        public float fX;
        public float fY;
        public float fZ;
        public int nTargetMapID;
    }
}
