namespace Shared;

/// <summary>Paths that a troop marches along, five points each.</summary>
[Table]
public sealed partial class CSVPathDef
{
    public sealed partial class Item
    {
        public int id;
        public float fx0;
        public float fz0;
        public float fx1;
        public float fz1;
        public float fx2;
        public float fz2;
        public float fx3;
        public float fz3;
        public float fx4;
        public float fz4;
    }
}
