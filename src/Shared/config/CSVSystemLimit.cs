namespace Shared;

/// <summary>When each system of the game opens, and the gift for it.</summary>
[Table]
public sealed partial class CSVSystemLimit
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>0 keeps the system shut for everybody.</summary>
        public int bOpen;
        /// <summary>Highest power reached.</summary>
        public int zhanliLimit;
        /// <summary>Place in the story.</summary>
        public int taskLimit;
        /// <summary>Level type and level index reached.</summary>
        [Last(1)] public int[] guanQiaLimit;
        public int sendMessage;
        public int nMailID;
        /// <summary>Not 0 in front: opening the system gives a reward.</summary>
        [Last(2)] public int[] arrExtraReward;
        public string strDesc;
        /// <summary>Names the story or level condition in hints.</summary>
        public string strOpenDesc;
        public string strIcon;
        public string strSystemDesc;
        /// <summary>Place among the systems with an opening reward, and the bit that marks it as taken; below 64.</summary>
        public int nOrder;
    }
}
