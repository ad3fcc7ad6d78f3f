namespace Shared;

/// <summary>Marching speed of the three arms.</summary>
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
