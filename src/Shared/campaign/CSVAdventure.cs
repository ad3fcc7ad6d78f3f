namespace Shared;

/// <summary>Adventures that meet the player on the way. Ids run from 1 without gaps.</summary>
[Table]
public sealed partial class CSVAdventure
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>2 power reached, 3 card collected, 4 story finished.</summary>
        public int nTriggerType;
        public int nTriggerValue;
        /// <summary>1 big, 2 medium, 3 small; nSizeID is a row of that table.</summary>
        public int nSize;
        public int nSizeID;
        public string strTitle;
        public string strText;
    }
}
