namespace Shared;

/// <summary>The tactics a troop can march by.</summary>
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
        /// <summary>Passive skills of every warrior who uses it.</summary>
        public string strPassives;
        public string strFxNormal;
        public string strFxSpecial;
        /// <summary>Used for warriors with a unit skill.</summary>
        public string strFxUnit;
    }
}
