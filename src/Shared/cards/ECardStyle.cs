namespace Shared;

/// <summary>What a general is good at.</summary>
public enum ECardStyle
{
    ECS_YongJiang = 1,
    ECS_JiangJun = 2,
    ECS_ZhiJiang = 3,
    ECS_CeShi = 4,
    ECS_SP_YongJiang = 5,
    ECS_SP_JiangJun = 6,
    ECS_SP_ZhiJiang = 7,
    ECS_SP_CeShi = 8,
}
