namespace Shared;

/// <summary>What players can choose when they design a general.</summary>
[Table]
public sealed partial class CSVCustomCardContentChoices
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public string strName;
        public string strWuli;
        public string strZhili;
        public string strBingli;
        public string strJiangli;
        public string strMeili;
        public string strUpWeight;
        public string strExParam1;
        public string strExParam2;
    }
}
