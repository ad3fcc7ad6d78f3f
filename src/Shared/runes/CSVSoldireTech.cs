namespace Shared;

[Table]
public sealed partial class CSVSoldireTech
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int bIsAdvType;
        public int nBaseType;
        public string strName;
        public int nLevel;
        public string strLevel;
        public string strTexName;
        public string strLimit;
        public string strLimitDesc;
        public string strWarriorDesc;
        public string strWarriroSkillDesc;
        public int nWuli;
        public int nBing;
        public int nZhili;
        public int nPassivitySkill;
        public string strZhanFa;
        public int nDefaultZhanfa;
    }
}
