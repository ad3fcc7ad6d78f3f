namespace Shared;

/// <summary>Paths along which river lanterns float, by city.</summary>
[Table]
public sealed partial class CSVLnorPath
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>The city's level number; day and night count as one.</summary>
        public int nScence;
        /// <summary>How many lanterns float there, 0 to 7.</summary>
        public int nCount;
        /// <summary>Units a second.</summary>
        public float speed;
        /// <summary>x|y|z, like the seven points that follow.</summary>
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
