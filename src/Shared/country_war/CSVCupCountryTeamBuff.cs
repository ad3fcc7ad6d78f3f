namespace Shared;

/// <summary>Boosts that a marching team can buy.</summary>
[Table]
public sealed partial class CSVCupCountryTeamBuff
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public int nCost;
        public int nBuffParam1;
        public string strDesc;
        public string strTex;
        /// <summary>Tint behind the icon, 0 to 1.</summary>
        public float fColorR;
        public float fColorG;
        public float fColorB;
    }
}
