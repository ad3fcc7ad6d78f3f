namespace Shared;

[Table]
public sealed partial class CSVUnitSkillCharge
{
    public sealed partial class Item
    {
        public int id;
        [Last(3)] public float[] fCharge;
        public string strBg;
        public string strFx;
    }
}
