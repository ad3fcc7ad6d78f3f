namespace Shared;

/// <summary>Enemies of the yellow battle, by power level.</summary>
[Table]
public sealed partial class CSVYellowBattleLevel
{
    public sealed partial class Item
    {
        public int id;
        public string strLevel;
        public int nFatigue;
        public string strName;
        public string strDesc;
        public string strHead;
        public string strBody;
        public string strBroder;
    }
}
