namespace Shared;

[Table]
public sealed partial class CSVRuneSet
{
    public sealed partial class Item
    {
        public int id;
        public string name;
        public string strIcon;
        public int nTwoEffect;
        public int nFourEffect;
        public int nFourEffect2;
    }
}
