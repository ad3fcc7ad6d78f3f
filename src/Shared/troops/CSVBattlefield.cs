namespace Shared;

[Table]
public sealed partial class CSVBattlefield
{
    public sealed partial class Item
    {
        public int id;
        public float fBuzhenLeftTopX;
        public float fBuzhenLeftTopY;
        public float fWidth;
        public float fHeight;
    }
}
