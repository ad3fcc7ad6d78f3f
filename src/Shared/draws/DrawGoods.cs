namespace Shared;

/// <summary>What the draws take and give, mostly by the sub-types of goods.</summary>
public static class DrawGoods
{
    public const int FreeDrawsADay = 5;

    /// <summary>Drop bags of the smithy. The first weapon of a large draw comes from the second.</summary>
    public const int CommonWeapons = 4001, GoldWeapons = 4002;

    /// <summary>Of <see cref="ERewardType.RG_ACTIVITY_LIMIT"/>.</summary>
    public const int RecruitTicket = 3, HeroTicket = 25;

    /// <summary>Of <see cref="ERewardType.RG_REBEL_FATE_RESOUCE"/>.</summary>
    public const int BorderPass = 29;

    /// <summary>Of <see cref="ERewardType.RG_NORMAL"/>.</summary>
    public const int TreasureCoin = 67, LuckyCoin = 77, WishPoints = 81;
}
