namespace Shared;

/// <summary>Bonus that followers give a commander.</summary>
[Table]
public sealed partial class CSVCommanderSuicongBonus
{
    public sealed partial class Item
    {
        public int id;
        public float fBonus;
    }
}
