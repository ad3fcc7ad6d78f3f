namespace Shared;

[Table]
public sealed partial class CSVCardJuexingConf
{
    public sealed partial class Item
    {
        public int id;
        public int needStoneLight;
        [Last(5)] public int[] costOthers;
        public string strBaseSkillID;
    }
}
