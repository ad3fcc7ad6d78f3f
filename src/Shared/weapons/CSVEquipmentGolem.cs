namespace Shared;

/// <summary>Machines that war equipment summons.</summary>
[Table]
public sealed partial class CSVEquipmentGolem
{
    public sealed partial class Item
    {
        public int id;
        public string strDesc;
        /// <summary>0 own side, 1 the other.</summary>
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
        /// <summary>Height from which it shoots.</summary>
        public float fAttackHeight;
        public int nLifeRound;
        [Last(2)] public int[] nArrPassives;
        public int nInheritBuff;
        /// <summary>Percent of the owner's force, intelligence and troops.</summary>
        [Last(2)] public int[] nArrInheritPercent;
    }
}
