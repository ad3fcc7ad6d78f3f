namespace Shared;

/// <summary>Hubs that gather several activities under one button.</summary>
[Table]
public sealed partial class CSVCustomActivity
{
    public sealed partial class Item
    {
        public int id;
        public int nActivityID;
        public string strName;
        public string strTexBG;
        public int nShopID;
        public string strShopName;
        public string strShopParam;
        public string nSpecialBagID;
        public string strBagName;
        public string strBagCmd;
        public string strTaskList;
    }
}
