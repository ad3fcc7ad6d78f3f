namespace Shared;

/// <summary>What war equipment does on the field: when it goes off, whom it hits, and four effects.</summary>
[Table]
public sealed partial class CSVEquipmentEffect
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public string strIcon;
        public string strDesc;
        public string strModel;
        public string strTriggerFx;
        public string strLasted;
        public string strTroopTriggerFx;
        public string strTroopLasted;
        public int nShowFlag;
        /// <summary>1 draws the trigger range, 2 the effect range, 3 both.</summary>
        public int nBattleShowFlag;
        /// <summary>1 shows the enemy's equipment.</summary>
        public int nVisible;
        public int nShowTrap;
        /// <summary>1 announces it when it goes off.</summary>
        public int nShowTriggerInfo;
        public int nLifeRound;
        public int nTrigType;
        public int nTrigFindType;
        /// <summary>0 own side, 1 the other.</summary>
        public int nTrigFindSide;
        public float fTrigRange;
        /// <summary>Arms that set it off, one digit each, from 1.</summary>
        public int nTrigMiliFiter;
        public float fTrigParam1;
        public float fTrigParam2;
        public int nEffectFindType;
        /// <summary>0 own side, 1 the other.</summary>
        public int nEffectFindSide;
        public int nMaxTarget;
        public float fEffectRange;
        /// <summary>Arms that it hits, one digit each, from 1.</summary>
        public int nEffectMiliFiter;
        /// <summary>0 none, 1 damage, 2 state, 5 summons the golem whose id stands in fEffect1.</summary>
        public int nEffectType1;
        public int nEffectRound1;
        /// <summary>Attribute or state that the effect acts on.</summary>
        public int nAttrType1;
        public float fEffect1;
        public int nAttachToCreature1;
        public int nEffectType2;
        public int nEffectRound2;
        public int nAttrType2;
        public float fEffect2;
        public int nAttachToCreature2;
        public int nEffectType3;
        public int nEffectRound3;
        public int nAttrType3;
        public float fEffect3;
        public int nAttachToCreature3;
        public int nEffectType4;
        public int nEffectRound4;
        public int nAttrType4;
        public float fEffect4;
        public int nAttachToCreature4;
    }
}
