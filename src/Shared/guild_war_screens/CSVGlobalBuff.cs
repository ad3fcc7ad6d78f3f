namespace Shared;

/// <summary>States of warriors on the cross-server map.</summary>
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
        /// <summary>Put in front of the warrior's name.</summary>
        public string strPerfix;
        /// <summary>Size on the map.</summary>
        public float fModelFactor;
    }
}
