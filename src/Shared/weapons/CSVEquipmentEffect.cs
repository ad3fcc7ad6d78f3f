namespace Shared;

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
        public int nBattleShowFlag;
        public int nVisible;
        public int nShowTrap;
        public int nShowTriggerInfo;
        public int nLifeRound;
        public int nTrigType;
        public int nTrigFindType;
        public int nTrigFindSide;
        public float fTrigRange;
        public int nTrigMiliFiter;
        public float fTrigParam1;
        public float fTrigParam2;
        public int nEffectFindType;
        public int nEffectFindSide;
        public int nMaxTarget;
        public float fEffectRange;
        public int nEffectMiliFiter;
        public int nEffectType1;
        public int nEffectRound1;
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
