namespace Shared;

[Table]
public sealed partial class CSVResProductFight
{
    public sealed partial class Item
    {
        public int id;
        public float fParam;
    }
}
