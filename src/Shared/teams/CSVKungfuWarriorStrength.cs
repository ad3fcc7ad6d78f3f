namespace Shared;

[Table]
public sealed partial class CSVKungfuWarriorStrength
{
    public sealed partial class Item
    {
        public int id;
        public int iQuality;
        public int iLevel;
        public int iAdvance;
        public int iTech;
        public int iStone;
    }
}
