namespace Client;

/// <summary>
/// News of the guild's daily life, with the numbers of all its news.
/// All other numbers are about its wars and its master.
/// </summary>
public enum EGuildNewsType
{
    GUILD_NEWS_MEMBER_DONATE = 0,
    GUILD_NEWS_GUILD_UPGRADE = 1,
    GUILD_NEWS_RANK_IMPROVE = 2,
    GUILD_NEWS_BE_VICE_MASTER = 3,
    GUILD_NEWS_HUANGJIN_RANK = 4,
}
