namespace Shared;

/// <summary>Book slots and special troops of each general.</summary>
[Table]
public sealed partial class CSVTrainingWarriorInfo
{
    public sealed partial class Item
    {
        public int id;
        public int nBookType1;
        public int nBookType2;
        public int nBookType3;
        public int nBookType4;
        public int nBookType5;
        public int nTechType1;
        public int nTechType2;
    }
}
