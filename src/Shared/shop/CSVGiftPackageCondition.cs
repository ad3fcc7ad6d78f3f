namespace Shared;

/// <summary>When a gift package is offered.</summary>
[Table]
public sealed partial class CSVGiftPackageCondition
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>2 asks for the power in nParam1.</summary>
        public int nType;
        public int nParam1;
        public int nParam2;
        public int nParam3;
        public int nParam4;
        public int nParam5;
        public int nParam6;
        public int nParam7;
        public int nParam8;
        public int nParam9;
        public int nParam10;
        public int nParam11;
        public int nParam12;
    }
}
