namespace Shared;

[Table]
public sealed partial class CSVGlobalBuff
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public float fFactor;
        public string strDesc;
        public string strEffect;
        public string strPerfix;
        public float fModelFactor;
    }
}
