namespace Shared;

[Table]
public sealed partial class CSVMingMen
{
    public sealed partial class Item
    {
        public int id;
        [Last(4)] public int[] arrMingWei;
        public int nMingWeiExpEach;
        public int nMingHeResCount;
        public int nSoldierA;
        public int nJiangli;
        public int nPSkill;
        public string sDesc;
        public string sIcon;
        public string skillDesc;
        [Last(2)] public int[] nCostStoneNum;
    }
}
