namespace Shared;

/// <summary>Place and size of the formation area. Row 0 counts.</summary>
[Table]
public sealed partial class CSVBattlefield
{
    public sealed partial class Item
    {
        public int id;
        public float fBuzhenLeftTopX;
        public float fBuzhenLeftTopY;
        /// <summary>Along z, 11 columns.</summary>
        public float fWidth;
        /// <summary>Along x, 7 rows.</summary>
        public float fHeight;
    }
}
