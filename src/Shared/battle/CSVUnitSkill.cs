namespace Shared;

/// <summary>Skills of a weapon's full spirit set.</summary>
[Table]
public sealed partial class CSVUnitSkill
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        [Last(4)] public int[] arrCondition;
        public string strDesc;
        public string strIcon;
    }
}
