namespace Shared;

/// <summary>The steps of the story, one after the other.</summary>
[Table]
public sealed partial class CSVStory
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        /// <summary>-1 is the player.</summary>
        [Getter("GetnSpeaker")] public int nSpeaker;
        /// <summary>Level that the talk waits for.</summary>
        public int nLocation;
        public string strCondition;
        /// <summary>What starts the talk.</summary>
        public int nTrigerType;
        public int nBattlePercent;
        /// <summary>Where the step leads; with iType 2 on to the level in nNextValue.</summary>
        public int nNextNPCID;
        public int nNextValue;
        /// <summary>8 opens the window nRewardValue, 15 a demonstration battle.</summary>
        public int nRewardType;
        public int nRewardValue;
        /// <summary>1 saves the story here.</summary>
        public int nSaveAnchor;
        public string strNPCTexName;
        public string strBG;
        /// <summary>Pages separated by |.</summary>
        public string strConversation;
    }
}
