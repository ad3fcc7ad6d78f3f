namespace Shared;

/// <summary>Kinds of passive skill that have an experience of their own.</summary>
[Table]
public sealed partial class CSVMagicWeaponPassiveSkillClient
{
    public sealed partial class Item
    {
        public int id;
        public int nPSkillID;
        public string strName;
        public string strDesc;
    }
}
