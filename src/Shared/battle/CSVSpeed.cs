namespace Shared;

[Table]
public sealed partial class CSVSpeed
{
    public sealed partial class Item
    {
        public int id;
        public float fSpeedQiang;
        public float fSpeedGong;
        public float fSpeedQi;
    }
}
