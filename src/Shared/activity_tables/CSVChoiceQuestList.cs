namespace Shared;

/// <summary>The questions of the quizzes.</summary>
[Table]
public sealed partial class CSVChoiceQuestList
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public string nDesc;
        public string nAnswer;
        /// <summary>1 to 4.</summary>
        public int nRightAnswer;
        /// <summary>Seconds.</summary>
        public int nCountDown;
        public string nReward1;
        public string nReward2;
        public string nReward3;
        public string nReward4;
        public string nReward5;
        public string nReward6;
        public string nRewardError1;
        public string nRewardError2;
        public string nRewardError3;
        public string nRewardError4;
        public string nRewardError5;
        public string nRewardError6;
    }
}
