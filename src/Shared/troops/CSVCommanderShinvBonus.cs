namespace Shared;

[Table]
public sealed partial class CSVCommanderShinvBonus
{
    public sealed partial class Item
    {
        public int id;
        public int nMoraleBonus;
    }
}
