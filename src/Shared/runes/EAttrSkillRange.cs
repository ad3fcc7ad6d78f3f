namespace Shared;

/// <summary>The generals that a passive skill of a rune applies to.</summary>
public enum EAttrSkillRange
{
    EASR_ALL = 3,
    EASR_QUEXING = 4,
    EASR_DUOTIAN = 5,
    EASR_REBEL_FATE = 6,
    EASR_YONGJIAN = 7,
    EASR_JIANGJUN = 8,
    EASR_ZHIJIANG = 9,
    EASR_CESHI = 10,
    EASR_QIANGBIN = 11,
    EASR_GONGBIN = 12,
    EASR_QIBING = 13,
    EASR_WEI = 14,
    EASR_SHU = 15,
    EASR_WU = 16,
    EASR_QUN = 17,
    EASR_MALE = 20,
    EASR_FEMALE = 21,
}
