namespace Shared;

/// <summary>Events that players meet on raids.</summary>
[Table]
public sealed partial class CSVCupCountryQuest
{
    public sealed partial class Item
    {
        public int id;
        public string strTitle;
        public int bStart;
        /// <summary>1 fight, 2 talk, 3 choice.</summary>
        public int nType;
        public string strIcon;
        public float nPvpZhanliMin;
        public float nPvpZhanliMax;
        public int nChoiceCount;
        public string strChoice1;
        public string strChoice2;
        public string strChoice3;
        public string strChoice4;
        public string strChoice5;
        public string strChoice6;
        public string strNextQuest1;
        public string strNextQuest2;
        public string strNextQuest3;
        public string strNextQuest4;
        public string strNextQuest5;
        public string strNextQuest6;
        /// <summary>Resource type and amount of the choice; 0 0 is free.</summary>
        public string strCost1;
        public string strCost2;
        public string strCost3;
        public string strCost4;
        public string strCost5;
        public string strCost6;
        public string nReward1;
        public string nReward2;
        public string nReward3;
        public string nReward4;
    }
}
