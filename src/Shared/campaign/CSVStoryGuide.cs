namespace Shared;

/// <summary>Talks of the tutorial.</summary>
[Table]
public sealed partial class CSVStoryGuide
{
    public sealed partial class Item
    {
        public int id;
        public string info;
        public string title;
        public int gotoTaskNpc;
        public int condition;
        public string conditionParmas;
        public int action;
        public string actionParmas;
        public string talkBG;
        public string talkIcon;
        /// <summary>-1 is the player.</summary>
        public int speakerID;
        /// <summary>Pages separated by |.</summary>
        public string talkInfo;
        [Last(1)] public int[] lockUI;
        public string lockTips;
    }
}
