namespace Shared;

/// <summary>Settings of the quizzes.</summary>
[Table]
public sealed partial class CSVChoiceQuest
{
    public sealed partial class Item
    {
        public int id;
        public string iQuestType;
        public string iQuestCount;
        /// <summary>First and last hour, separated by a blank.</summary>
        public string iDailyTimes;
        public int iCount;
        public int iGetCounts;
        public int iBuyTop;
        public string iBuyCost;
    }
}
