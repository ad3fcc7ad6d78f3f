namespace Shared;

[Table]
public sealed partial class CSVStory
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        [Getter("GetnSpeaker")] public int nSpeaker;
        public int nLocation;
        public string strCondition;
        public int nTrigerType;
        public int nBattlePercent;
        public int nNextNPCID;
        public int nNextValue;
        public int nRewardType;
        public int nRewardValue;
        public int nSaveAnchor;
        public string strNPCTexName;
        public string strBG;
        public string strConversation;
    }
}
