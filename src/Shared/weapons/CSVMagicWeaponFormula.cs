namespace Shared;

[Table]
public sealed partial class CSVMagicWeaponFormula
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nQuality;
        public int nSubType;
        public int nLevel;
        public int nCostSoul;
        public int nMaterialType;
        public int nMaterialValue;
        public int nTarCsvID;
        [Last(19)] public int[] arrTargets;
        [Last(19)] public int[] arrResonanceSubType;
        [Last(19)] public float[] arrBaseEnhance;
        [Last(19)] public int[] arrPassiveIDs;
        [Last(19)] public int[] arrPassiveLevs;
        public string strName;
        [Last(19)] public string[] arrResonateName;
        public string strSprite;
        public string strAwakeSprite;
        public string strDesc11;
    }
}
