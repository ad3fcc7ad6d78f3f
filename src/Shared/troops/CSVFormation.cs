namespace Shared;

[Table]
public sealed partial class CSVFormation
{
    public sealed partial class Item
    {
        public int id;
        public int nMiliType;
        public float fX;
        public float fZ;
        public float fExX;
        public float fExZ;
    }
}
