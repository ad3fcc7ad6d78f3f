namespace Shared;

/// <summary>Chests for stars and other progress.</summary>
[Table]
public sealed partial class CSVPhaseReward
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>1 campaign, 2 and 3 holiday, 4 group purchase, 6 dispatch, 9 and 10 master campaign.</summary>
        public int nType;
        /// <summary>Number under which the server remembers that it was taken.</summary>
        public int nIndex;
        /// <summary>Group of chests, for the campaigns the chapter.</summary>
        public int nRelatingValue;
        /// <summary>Progress that opens the chest.</summary>
        public int nLimit;
        public string sReward1;
        public string sReward2;
        public string sReward3;
        public string sReward4;
    }
}
