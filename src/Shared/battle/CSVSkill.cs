namespace Shared;

[Table]
public sealed partial class CSVSkill
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public float fNeedMoral;
        public int nMainOverload;
        public int nMainPassiveSkill;
        public string strMainFX;
        [Last(1)] public int[] nMainFXType;
        public float fFxDelayTime;
        public string strCastFx;
        public string strShiningStarCastFx;
        public int nWeatherID;
        [Last(2)] public int[] nArrEquipEffectID;
        public string strSummonWarrior;
        public int nExType;
        public int nExCondition;
        public int nMainTarget;
        public int nMainDisplayType;
        public string sExDisplayFontPath;
        [Last(2)] public float[] nDisPlayColor;
        public int nDamageType;
        public int nMainType;
        public int nMainRange;
        public int nMainLifeRound;
        public float fMainSpeed;
        public float fMainBaseCureValue;
        public float fMainBaseDamageValue1;
        public float fMainBaseDamageValue2;
        public float fMainForceEffect;
        public float fMainIntelligenceEffect;
        public int nMainContainSpecialSkill;
        public int nMainSpecialSkillType;
        public string strMainSpecialSkillParam;
        public int nMainCommanderSkillID;
        public int nMainEffectType;
        public int nMainRefTarget;
        public float fMainLifeRoundOnIntelligence;
        public int nMainOnRepeat;
        public int nMainLifeRoundOnJianghun;
        public int nMainLifeRoundOnWuxia;
        public float fMainIncreaseMorale;
        public int nSubOverload;
        public int nSubPassiveSkill;
        public string strSubFX;
        [Last(1)] public int[] nSubFXType;
        public float fSubFxDelayTime;
        public int nSubWeatherID;
        [Last(2)] public int[] nArrSubEquipEffectID;
        public string strSubSummonWarrior;
        public int nSubExType;
        public int nExSubCondition;
        public int nSubTarget;
        public int nSubDisplayType;
        public int nSubDamageType;
        public int nSubType;
        public int nSubRange;
        public int nSubLifeRound;
        public float fSubSpeed;
        public float fSubBaseCureValue;
        public float fSubBaseDamageValue1;
        public float fSubBaseDamageValue2;
        public float fSubForceEffect;
        public float fSubIntelligenceEffect;
        public int nSubContainSpecialSkill;
        public int nSubSpecialSkillType;
        public string strSubSpecialSkillParam;
        public int nSubCommanderSkillID;
        public int nSubEffectType;
        public int nSubRefTarget;
        public float fSubLifeRoundOnIntelligence;
        public int nSubOnRepeat;
        public int nSubLifeRoundOnJianghun;
        public int nSubLifeRoundOnWuxia;
        public float fSubIncreaseMorale;
        public int nJudge;
        public string strBrife;
        public string strDesc;
    }
}
