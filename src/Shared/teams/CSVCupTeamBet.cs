namespace Shared;

/// <summary>Stakes and gains of bets on the finals, one row a round.</summary>
[Table]
public sealed partial class CSVCupTeamBet
{
    public sealed partial class Item
    {
        public int id;
        public string strBetValue;
        public string strBetReward1;
        public string strBetReward2;
        public string strBetReward3;
        public string strBetReward4;
        public string strBetReward5;
        public string strBetReward6;
        public string strBetReward7;
    }
}
