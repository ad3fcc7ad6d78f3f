namespace Shared;

/// <summary>The generals that a new player chooses from, by position from 0.</summary>
[Table]
public sealed partial class CSVFirstCard
{
    public sealed partial class Item
    {
        public int id;
        public int nCardID;
        /// <summary>The name as a picture.</summary>
        public string strCardName;
        public string strCardDesc;
    }
}
