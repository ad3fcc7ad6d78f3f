namespace Shared;

[Table]
public sealed partial class CSVExBuzhenPos
{
    public sealed partial class Item
    {
        public int id;
        public int nGridLeft;
        public int nGridRight;
        public int nGridForward;
        public int nGridBack;
    }
}
