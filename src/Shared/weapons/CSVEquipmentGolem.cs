namespace Shared;

[Table]
public sealed partial class CSVEquipmentGolem
{
    public sealed partial class Item
    {
        public int id;
        public string strDesc;
        public int nSide;
        public int nMilitype;
        public int nAbility;
        public int nWu;
        public int nZhi;
        public int nBing;
        public int nSpeed;
        public int nAttackRange;
        public int nSkill;
        public string strModel;
        public string strIcon;
        public float fAttackHeight;
        public int nLifeRound;
        [Last(2)] public int[] nArrPassives;
        public int nInheritBuff;
        [Last(2)] public int[] nArrInheritPercent;
    }
}
