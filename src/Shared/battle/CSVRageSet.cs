namespace Shared;

/// <summary>The rage of a general: how it grows and what it releases.</summary>
[Table]
public sealed partial class CSVRageSet
{
    public sealed partial class Item
    {
        public int id;
        public int nInitRage;
        public float fRageIncFromDamage;
        [Last(3)] public float[] arrAttrCoeff;
        public int nInitJiangli;
        [Last(9)] public int[] arrInnateBuff;
        [Last(9)] public int[] arrSkill;
        public string strName;
        public string strDesc;
        /// <summary>Line under the name when the skill is cast.</summary>
        public string strBrife;
        public string strCastFx;
    }
}
