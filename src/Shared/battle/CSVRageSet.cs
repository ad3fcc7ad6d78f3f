namespace Shared;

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
        public string strBrife;
        public string strCastFx;
    }
}
