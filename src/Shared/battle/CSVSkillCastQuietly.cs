namespace Shared;

[Table]
public sealed partial class CSVSkillCastQuietly
{
    public sealed partial class Item
    {
        public int id;
        public int nSkillID;
        public string strTopIcon;
        public string strRightIcon;
    }
}
