namespace Shared;

[Table]
public sealed partial class CSVTrainingBookGridType
{
    public sealed partial class Item
    {
        public int id;
        public string strTypeName;
        public string strBroderPath;
        public string strLimitType;
        public string strLimitDesc;
    }
}
