namespace Shared;

[Table]
public sealed partial class CSVCardEffect
{
    public sealed partial class Item
    {
        public int id;
        [Last(3)] public float[] color;
    }
}
