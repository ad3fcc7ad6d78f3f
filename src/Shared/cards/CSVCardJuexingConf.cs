namespace Shared;

/// <summary>Settings of the awakening, all in row 1.</summary>
[Table]
public sealed partial class CSVCardJuexingConf
{
    public sealed partial class Item
    {
        public int id;
        public int needStoneLight;
        /// <summary>Reward type and amount that unlocking costs beside the card.</summary>
        [Last(5)] public int[] costOthers;
        public string strBaseSkillID;
    }
}
