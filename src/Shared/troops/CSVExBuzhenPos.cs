namespace Shared;

/// <summary>Columns and rows that a formation area gains on each side.</summary>
[Table]
public sealed partial class CSVExBuzhenPos
{
    public sealed partial class Item
    {
        public int id;
        public int nGridLeft;
        public int nGridRight;
        /// <summary>Toward the enemy.</summary>
        public int nGridForward;
        public int nGridBack;
    }
}
