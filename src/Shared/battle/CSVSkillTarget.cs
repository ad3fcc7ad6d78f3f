namespace Shared;

[Table]
public sealed partial class CSVSkillTarget
{
    public sealed partial class Item
    {
        public int id;
        public string strTarget1;
        public int nSelect1;
        public string strTarget2;
        public int nSelect2;
        public string strDesc;
    }
}
