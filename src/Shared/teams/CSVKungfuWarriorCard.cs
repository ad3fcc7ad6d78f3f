namespace Shared;

[Table]
public sealed partial class CSVKungfuWarriorCard
{
    public sealed partial class Item
    {
        public int id;
        public int iProb;
        public string strCards;
        public int iPool;
    }
}
