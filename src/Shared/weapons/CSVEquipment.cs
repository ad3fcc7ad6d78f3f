namespace Shared;

[Table]
public sealed partial class CSVEquipment
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public int nStar;
        public int nMaxStar;
        public int nBaseTypeID;
        public int nEffectID;
        public int nLimitCount;
        public int nNextId;
        public string strIcon;
        public string strScale;
        public string strTotalDes;
        public string strOpenCondition;
        public int nAttrType1;
        public string strAttrParam1;
        public int nAttrType2;
        public string strAttrParam2;
        public int nAttrType3;
        public string strAttrParam3;
        public string strLevelUPParam1_0;
        public string strLevelUPParam1_1;
        public string strLevelUPParam1_2;
        public string strLevelUPParam2_0;
        public string strLevelUPParam2_1;
        public string strLevelUPParam2_2;
        public string strLevelUPParam3_0;
        public string strLevelUPParam3_1;
        public string strLevelUPParam3_2;
        public string strAttrDesParam1_0;
        public string strAttrDesParam1_1;
        public string strAttrDesParam1_2;
        public string strAttrDesParam2_0;
        public string strAttrDesParam2_1;
        public string strAttrDesParam2_2;
        public string strAttrDesParam3_0;
        public string strAttrDesParam3_1;
        public string strAttrDesParam3_2;
        public string strAdvStarDesc;
        public int nAttrZhanli;
        public int nLevelZhanli;
    }
}
