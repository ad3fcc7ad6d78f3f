namespace Shared;

[Table]
public sealed partial class CSVAdventureBigConfig
{
    public sealed partial class Item
    {
        public int id;
        public float fNotNom;
        public float fNomNotReward;
        public float fReward;
        public int nBeginID;
        public int nEndID;
        public string strInvalidString;
    }
}
