namespace Shared;

/// <summary>Morale that an attendant gives a commander.</summary>
[Table]
public sealed partial class CSVCommanderShinvBonus
{
    public sealed partial class Item
    {
        public int id;
        public int nMoraleBonus;
    }
}
