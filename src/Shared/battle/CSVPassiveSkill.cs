namespace Shared;

/// <summary>The passive skills: talents of generals, weapons, runes, seats and books.</summary>
[Table]
public sealed partial class CSVPassiveSkill
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Kind of passive; kinds from 10001 on are percentages for runes.</summary>
        public int nType;
        /// <summary>Of several of one kind the highest level counts.</summary>
        public int nLevel;
        public string strParentType;
        /// <summary>Power that the card gains.</summary>
        public int nAddZhanli;
        public int nPreCond;
        /// <summary>Above 0 enemies can seal it.</summary>
        public int nCanSeal;
        public int nCondition;
        /// <summary>1 joins the general's passives when a weapon brings it.</summary>
        public int nPassive;
        /// <summary>1 works for the whole side.</summary>
        public int nTeam;
        public int nRange;
        public int nCoverType;
        /// <summary>1 to 3 limits it to spearmen, archers or cavalry.</summary>
        public int nWarriorAttr;
        /// <summary>It works for nKeepRound out of this many rounds; 0 always.</summary>
        public int nRenewRound;
        public int nKeepRound;
        public string strFx;
        /// <summary>0 owner, 1 own side, 2 enemies.</summary>
        public int nTarget;
        /// <summary>Where on the warrior the effect sits, as a bit number.</summary>
        public int nPostion;
        /// <summary>Bit number of the effect's direction.</summary>
        public int nDirection;
        /// <summary>Thousandths: value, chance, range, parameter.</summary>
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
        /// <summary>0 to 1.</summary>
        [Last(2)] public float[] arrColorRGB;
    }
}
