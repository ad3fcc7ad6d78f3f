namespace Shared;

/// <summary>Generals whom the season's theme favours.</summary>
[Table]
public sealed partial class CSVTopArenaGodWarrior
{
    public sealed partial class Item
    {
        public int id;
        public int nTheme;
        public int nCard;
        public string strAttrUp;
        public int nSkill;
    }
}
