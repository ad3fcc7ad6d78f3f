namespace Shared;

[Table]
public sealed partial class CSVGuildTech
{
    public sealed partial class Item
    {
        public int id;
        public int nLevel;
        public int nResourcePercentCount;
        public int nResourceValue;
        public int nPlunderPercentCount;
        public int nPlunderValue;
        public int nCardDecPercentCount;
        public int nCardDecValue;
        public int nJunlingcPercentCount;
        public int nJunlingValue;
    }
}
