namespace Shared;

[Table]
public sealed partial class CSVRestraint
{
    public sealed partial class Item
    {
        public int id;
        public float fRestraint0;
        public float fRestraint1;
        public float fRestraint2;
    }
}
