namespace Client;

/// <summary>The groups of the ranking window.</summary>
public enum ERankUIType
{
    ERUT_None = 0,
    ERUT_Normal = 1,
    ERUT_Kungfu = 2,
    ERUT_Rune = 3,
    ERUT_BattleArray = 4,
    ERUT_AnniverBandit = 5,
    ERUT_Promotion = 6,
    ERUT_Recruit = 7,
}
