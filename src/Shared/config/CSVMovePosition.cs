namespace Shared;

[Table]
public sealed partial class CSVMovePosition
{
    public sealed partial class Item
    {
        public int id;
        public int iMapID;
        public float fX;
        public float fZ;
        public float fMaxTime;
        public int nMaxPerson;
    }
}
