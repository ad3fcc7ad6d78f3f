namespace Shared;

/// <summary>Skills that are cast without the full show.</summary>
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
