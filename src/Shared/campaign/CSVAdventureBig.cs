namespace Shared;

/// <summary>Adventures of five steps, each with a text and a reward.</summary>
[Table]
public sealed partial class CSVAdventureBig
{
    public sealed partial class Item
    {
        public int id;
        public string strPrologue;
        public string strEnd;
        /// <summary>Name of the step's reward; the invalid text marks a step without one.</summary>
        public string strRewardName1;
        /// <summary>Shown before the step, strRewardDesc1 during it.</summary>
        public string strMsgText1;
        public string strRewardDesc1;
        /// <summary>1 is a card; nCalcValue1 is the amount or the card.</summary>
        public int nRewardType1;
        public int nRewardValue1;
        public int nCalcValue1;
        public string strRewardName2;
        public string strMsgText2;
        public string strRewardDesc2;
        public int nRewardType2;
        public int nRewardValue2;
        public int nCalcValue2;
        public string strRewardName3;
        public string strMsgText3;
        public string strRewardDesc3;
        public int nRewardType3;
        public int nRewardValue3;
        public int nCalcValue3;
        public string strRewardName4;
        public string strMsgText4;
        public string strRewardDesc4;
        public int nRewardType4;
        public int nRewardValue4;
        public int nCalcValue4;
        public string strRewardName5;
        public string strMsgText5;
        public string strRewardDesc5;
        public int nRewardType5;
        public int nRewardValue5;
        public int nCalcValue5;
    }
}
