namespace Shared;

/// <summary>Prizes for the first player of a new server to reach a goal.</summary>
[Table]
public sealed partial class CSVTopListFistReward
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>4 fiefs, 5 power, 6 campaign.</summary>
        public int nToptype;
        /// <summary>The goal.</summary>
        public int nGear;
        public string strReward1;
        public string strReward2;
        public string strReward3;
        public string strReward4;
        public string strReward5;
        public string strReward6;
        public string strReward7;
    }
}
