namespace Shared;

/// <summary>Recasting: named weapons made of plain ones, step by step.</summary>
[Table]
public sealed partial class CSVMagicWeaponFormula
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nQuality;
        /// <summary>Line of formulas; a weapon stays on its line.</summary>
        public int nSubType;
        /// <summary>Step in the line.</summary>
        public int nLevel;
        public int nCostSoul;
        public int nMaterialType;
        public int nMaterialValue;
        /// <summary>The weapon it becomes, 0 keeps it.</summary>
        public int nTarCsvID;
        /// <summary>Generals whom it suits best.</summary>
        [Last(19)] public int[] arrTargets;
        /// <summary>Chips that can pay the first resonance.</summary>
        [Last(19)] public int[] arrResonanceSubType;
        /// <summary>Added base values in the hands of each of those generals.</summary>
        [Last(19)] public float[] arrBaseEnhance;
        /// <summary>Kind of passive skill that it raises for him, by arrPassiveLevs.</summary>
        [Last(19)] public int[] arrPassiveIDs;
        [Last(19)] public int[] arrPassiveLevs;
        public string strName;
        /// <summary>Name at each resonance level; empty keeps strName.</summary>
        [Last(19)] public string[] arrResonateName;
        public string strSprite;
        public string strAwakeSprite;
        public string strDesc11;
    }
}
