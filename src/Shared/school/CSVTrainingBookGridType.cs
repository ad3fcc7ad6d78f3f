namespace Shared;

/// <summary>Kinds of slots for training books.</summary>
[Table]
public sealed partial class CSVTrainingBookGridType
{
    public sealed partial class Item
    {
        public int id;
        public string strTypeName;
        public string strBroderPath;
        /// <summary>Book colours that fit.</summary>
        public string strLimitType;
        public string strLimitDesc;
    }
}
