namespace Shared;

/// <summary>The active skills. A skill has a main part and may have a sub part with the same columns.</summary>
[Table]
public sealed partial class CSVSkill
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        /// <summary>Morale that a cast costs.</summary>
        public float fNeedMoral;
        /// <summary>Rounds for which the caster's side is tired.</summary>
        public int nMainOverload;
        /// <summary>Passive skill given to the targets.</summary>
        public int nMainPassiveSkill;
        public string strMainFX;
        /// <summary>1 flies to the target; then the height of its path.</summary>
        [Last(1)] public int[] nMainFXType;
        /// <summary>Seconds before the effect.</summary>
        public float fFxDelayTime;
        public string strCastFx;
        /// <summary>For casters of quality 6.</summary>
        public string strShiningStarCastFx;
        /// <summary>Weather that the part brings.</summary>
        public int nWeatherID;
        [Last(2)] public int[] nArrEquipEffectID;
        /// <summary>
        /// Warriors that appear, separated by |: id-arm-force-intelligence-troops-tactic-rounds,
        /// the three abilities in percent of the caster's.
        /// </summary>
        public string strSummonWarrior;
        /// <summary>Ability that amounts grow with: 1 intelligence, 2 force, 3 troops.</summary>
        public int nExType;
        public int nExCondition;
        public int nMainTarget;
        /// <summary>1 strengthens, 2 weakens, 3 heals, 4 fire, 5 lightning, 6 command; picks the banner.</summary>
        public int nMainDisplayType;
        /// <summary>Own banner.</summary>
        public string sExDisplayFontPath;
        /// <summary>Tint of the banner, 0 to 1.</summary>
        [Last(2)] public float[] nDisPlayColor;
        public int nDamageType;
        /// <summary>Bits: 1 helps, 2 weakens, 4 heals, 8 hurts; 0 leaves the part out.</summary>
        public int nMainType;
        /// <summary>0 the centre alone, 9 the whole field.</summary>
        public int nMainRange;
        public int nMainLifeRound;
        public float fMainSpeed;
        public float fMainBaseCureValue;
        public float fMainBaseDamageValue1;
        public float fMainBaseDamageValue2;
        public float fMainForceEffect;
        public float fMainIntelligenceEffect;
        public int nMainContainSpecialSkill;
        /// <summary>
        /// 1 stun, 2 silence, 3 safe from attacks, 4 from skills, 5 shield, 6 and 7 remove weakenings and strengthenings, 8 push,
        /// 9 taunt, 10 charge up, 11 seal.
        /// </summary>
        public int nMainSpecialSkillType;
        /// <summary>Two numbers for it, joined by -.</summary>
        public string strMainSpecialSkillParam;
        /// <summary>Skill cast free right after.</summary>
        public int nMainCommanderSkillID;
        /// <summary>Not 0: the abilities change by a factor, else by an amount that grows with the caster.</summary>
        public int nMainEffectType;
        /// <summary>1 takes the other part's targets, 2 its centre.</summary>
        public int nMainRefTarget;
        public float fMainLifeRoundOnIntelligence;
        /// <summary>On a target that has it already: 0 restarts it, 1 adds, 2 keeps the longer, 3 does nothing.</summary>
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
        /// <summary>One line for the cast.</summary>
        public string strBrife;
        /// <summary>Names its numbers as [dmg_param], [cure_param], [seconds], [force] and the like, those of the sub part with a 1.</summary>
        public string strDesc;
    }
}
