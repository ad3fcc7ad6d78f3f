namespace Shared;

[Table]
public sealed partial class CSVPassiveSkill
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nLevel;
        public string strParentType;
        public int nAddZhanli;
        public int nPreCond;
        public int nCanSeal;
        public int nCondition;
        public int nPassive;
        public int nTeam;
        public int nRange;
        public int nCoverType;
        public int nWarriorAttr;
        public int nRenewRound;
        public int nKeepRound;
        public string strFx;
        public int nTarget;
        public int nPostion;
        public int nDirection;
        public string strParams;
        public float fPKChanceUp;
        public int nPKKilled;
        public float fResistDebuff;
        public float fDamageToSexUp;
        public float fMagicDamageUp;
        public float fMagicResist;
        public float fPhysicalUp;
        public float fPhysicalResist;
        public float fPhysicalDefence;
        public float fQiangResist;
        public float fQiResist;
        public float fGongResist;
        public float fTroopBuffs;
        public float fSpeed;
        public float fAttackRange;
        public float fChance;
        public float fHujia;
        public float fPojia;
        public float fKangxing;
        public float fPofa;
        public float fTiebi;
        public float fChuantou;
        public string strSprite;
        public string strIconName;
        public string strName;
        public string strDesc;
        public int attrType;
        [Last(2)] public float[] arrColorRGB;
    }
}
