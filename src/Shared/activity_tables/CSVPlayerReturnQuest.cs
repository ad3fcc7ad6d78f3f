namespace Shared;

/// <summary>Tasks for returning players and for those of a new server.</summary>
[Table]
public sealed partial class CSVPlayerReturnQuest
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>2 is for new players.</summary>
        public int nActivityType;
        public int nReturnType;
        /// <summary>1 sign-in, 2 tasks.</summary>
        public int nNewSerActiType;
        public int nNewActivityType;
        /// <summary>1 returns every day.</summary>
        public int nIsDaily;
        /// <summary>Kind of condition.</summary>
        public int nQuestType;
        public int nBeginDay;
        public int nEndDay;
        public int nNeedCount;
        public string nReward1;
        public string nReward2;
        public string nReward3;
        public string nReward4;
        public string nTitle;
        public string nDesc;
        public string nIcon;
    }
}
