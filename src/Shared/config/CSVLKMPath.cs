namespace Shared;

[Table]
public sealed partial class CSVLKMPath
{
    public sealed partial class Item
    {
        public int id;
        public int nScence;
        public string strPosition;
        public float fTargetHight;
        public float nSize;
    }
}
