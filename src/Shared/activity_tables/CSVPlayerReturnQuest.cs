namespace Shared;

[Table]
public sealed partial class CSVPlayerReturnQuest
{
    public sealed partial class Item
    {
        public int id;
        public int nActivityType;
        public int nReturnType;
        public int nNewSerActiType;
        public int nNewActivityType;
        public int nIsDaily;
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
