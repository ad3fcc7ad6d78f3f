namespace Shared;

[Table]
public sealed partial class CSVLnorPath
{
    public sealed partial class Item
    {
        public int id;
        public int nScence;
        public int nCount;
        public float speed;
        public string strPos1;
        public string strPos2;
        public string strPos3;
        public string strPos4;
        public string strPos5;
        public string strPos6;
        public string strPos7;
        public string strPos8;
    }
}
