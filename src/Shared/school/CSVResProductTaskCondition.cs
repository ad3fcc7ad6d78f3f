namespace Shared;

/// <summary>What an errand asks of the generals sent.</summary>
[Table]
public sealed partial class CSVResProductTaskCondition
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Kind of test.</summary>
        public int nType;
        public string strValue;
        public string StrDesc;
    }
}
