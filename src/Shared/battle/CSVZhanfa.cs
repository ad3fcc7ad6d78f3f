namespace Shared;

[Table]
public sealed partial class CSVZhanfa
{
    public sealed partial class Item
    {
        public int id;
        public string strOpName;
        public string strPoseParam;
        public string strTexName;
        public string strArrowName;
        public int nPath;
        public float fMoveSpeed;
        public float fAttackRange;
        public string strPassives;
        public string strFxNormal;
        public string strFxSpecial;
        public string strFxUnit;
    }
}
