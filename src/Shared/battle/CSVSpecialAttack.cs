namespace Shared;

/// <summary>Strength of the special attacks between arms.</summary>
[Table]
public sealed partial class CSVSpecialAttack
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public float fForce;
    }
}
