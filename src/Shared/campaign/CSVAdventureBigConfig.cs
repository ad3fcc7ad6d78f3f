namespace Shared;

/// <summary>Settings of big adventures. Row 0 counts.</summary>
[Table]
public sealed partial class CSVAdventureBigConfig
{
    public sealed partial class Item
    {
        public int id;
        public float fNotNom;
        public float fNomNotReward;
        public float fReward;
        /// <summary>Cards from here to nEndID lend their names to the lantern.</summary>
        public int nBeginID;
        public int nEndID;
        /// <summary>Reward name that stands for no reward.</summary>
        public string strInvalidString;
    }
}
