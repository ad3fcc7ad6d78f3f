namespace Shared;

/// <summary>What both ends calculate for the bandit hunt.</summary>
public static class BanditRules
{
    /// <summary>Rounds of a battle.</summary>
    public const int RoundsASecond = 4;

    /// <summary>What a battle costs each player, in military orders.</summary>
    public static int Orders(CSVLevel.Item level, bool isHappyHour) =>
        isHappyHour
            ? (int)MathF.Ceiling(level.nNeedMilitaryOrder * CSVBanditConf.Instance().Settings.fHappyDiscount)
            : level.nNeedMilitaryOrder;

    /// <summary>What a quick victory brings besides; null for a slow one.</summary>
    public static CSVBanditFinalReward.Item? Quick(int camp, int rounds) => CSVBanditFinalReward.Instance().m_kItems.Values
        .FirstOrDefault(row => row.nIndex == camp && rounds <= row.nTime * RoundsASecond);
}
