namespace Shared;

/// <summary>Rewards of the world boss.</summary>
[Table]
public sealed partial class CSVGlobalBossAward
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>What is rewarded: damage, rank and so on.</summary>
        public int nAwardType;
        public int nParam1;
        public string sAward1;
        public string sAward2;
        public string sAward3;
        public string sAward4;
        public string sAward5;
        public string sAward6;
        public string sAward7;
        public int nMailAward;
    }
}
