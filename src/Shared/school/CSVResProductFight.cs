namespace Shared;

/// <summary>How the price of a plunder grows with successes.</summary>
[Table]
public sealed partial class CSVResProductFight
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Factor on the souls that it costs.</summary>
        public float fParam;
    }
}
