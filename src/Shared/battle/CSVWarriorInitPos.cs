namespace Shared;

/// <summary>Places where warriors begin.</summary>
[Table]
public sealed partial class CSVWarriorInitPos
{
    public sealed partial class Item
    {
        public int id;
        public float fX;
        public float fY;
    }
}
