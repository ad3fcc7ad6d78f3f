namespace Shared;

[Table]
public sealed partial class CSVChoiceQuest
{
    public sealed partial class Item
    {
        public int id;
        public string iQuestType;
        public string iQuestCount;
        public string iDailyTimes;
        public int iCount;
        public int iGetCounts;
        public int iBuyTop;
        public string iBuyCost;
    }
}
