namespace Shared;

[Table]
public sealed partial class CSVUnitSkillCondition
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nParam;
        public int nCount;
        public string strTitle;
        public string strDesc;
        public string strIcon;
    }
}
