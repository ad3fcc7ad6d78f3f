namespace Shared;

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
        public float fColorR;
        public float fColorG;
        public float fColorB;
    }
}
