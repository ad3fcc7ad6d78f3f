namespace Shared;

/// <summary>Paths between the buildings of the guild war.</summary>
[Table]
public sealed partial class CSVGuildBattlePath
{
    public sealed partial class Item
    {
        public int id;
        public int nSrcID;
        public int nDstID;
        public string nCenterPoint1;
        public string nSubPoint1;
        public string nSubPoint2;
        public string nSubPoint3;
        public string nSubPoint4;
        public string nSubPoint5;
        public string nSubPoint6;
        public string nSubPoint7;
        public string nSubPoint8;
        public string nSubPoint9;
        public string nSubPoint10;
        public string nSubPoint11;
        public string nSubPoint12;
        public string nBattlePoint1;
        public string nBattlePoint2;
        public string nBattlePoint3;
        public string nBattlePoint4;
        public string nBattlePoint5;
        public string nBattlePoint6;
        public string nBattlePoint7;
        public string nBattlePoint8;
        public string nBattlePoint9;
        public string nBattlePoint10;
        public string nBattlePoint11;
        public string nBattlePoint12;
        public string nBattlePoint13;
        public string nBattlePoint14;
        public string nBattlePoint15;
        public string nBattlePoint16;
        public string nBattlePoint17;
        public string nBattlePoint18;
        public string nBattlePoint19;
        public string nBattlePoint20;
    }
}
