namespace Shared;

[Table]
public sealed partial class CSVCommanderSuicongBonus
{
    public sealed partial class Item
    {
        public int id;
        public float fBonus;
    }
}
