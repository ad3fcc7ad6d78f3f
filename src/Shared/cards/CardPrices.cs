using velmorprotocol;

namespace Shared;

/// <summary>What the operations on a general cost and give back.</summary>
public static class CardPrices
{
    private const int Orange = 4;
    private const int FiveStar = 5;

    /// <summary>Card souls for so many more levels; 0 beyond the last one.</summary>
    public static int Levels(int level, int more, int quality) =>
        CSVCardLevel.Instance().GetItem(level) is { } from && CSVCardLevel.Instance().GetItem(level + more) is { } to
            ? quality >= FiveStar ? to.nFSTotalCardSoul - from.nFSTotalCardSoul : to.nTotalCardSoul - from.nTotalCardSoul
            : 0;

    /// <summary>Blood jade for so many more levels.</summary>
    public static int LevelsInBlood(int level, int more) =>
        CSVCardLevel.Instance().GetItem(level) is { } from && CSVCardLevel.Instance().GetItem(level + more) is { } to ? to.nTotalBloodJade - from.nTotalBloodJade : 0;

    /// <summary>Card souls for reaching an advance level from the one below.</summary>
    public static int Advance(int advanceLevel, int quality) => CSVCardAdvanced.Instance().GetItem(advanceLevel) is not { } row ? 0 : quality switch
    {
        1 => row.nGCardUpgSoul,
        2 => row.nBCardUpgSoul,
        3 => row.nVCardUpgSoul,
        Orange => row.nOCardUpgSoul,
        _ => 0,
    };

    /// <summary>How much a general counts when it is given up for another's advance, which takes three times that one's own weight.</summary>
    public static int Weight(int advanceLevel) => advanceLevel is >= 1 and <= 3 ? 1 << (2 * advanceLevel) : 1;

    /// <summary>Card souls that come back from a general, without those spent on its stones.</summary>
    public static int Decompose(OneCard card)
    {
        if (CSVCard.Instance().GetItem(card.cardID) is not { } row)
        {
            return 0;
        }

        var fixedSouls = CSVFixedCardSoul.Instance().GetItem(row.nDecIndex)?.fixedCardSoul ?? 0;
        var level = CSVCardLevel.Instance().GetItem(card.caredLevel);
        return row.nQuality == FiveStar
            ? fixedSouls + ((level?.nFSTotalCardSoul ?? 0) / 2)
            : fixedSouls + (Enumerable.Range(1, card.cardAdvLevel).Sum(advance => Advance(advance, row.nQuality)) / 2) + ((level?.nTotalCardSoul ?? 0) / 2);
    }

    /// <summary>Blood jade that comes back from a general.</summary>
    public static int DecomposeBlood(OneCard card) => CSVCard.Instance().GetItem(card.cardID) is not { } row ? 0
        : (CSVFixedCardSoul.Instance().GetItem(row.nDecIndex)?.nfixedBlood ?? 0)
        + (row.nQuality == Orange ? CSVCardAdvanced.Instance().GetItem(card.cardAdvLevel)?.nCardDecBlood ?? 0 : 0);

    /// <summary>Card souls spent on a general's stones.</summary>
    public static int Stones(OneCard card) => CSVStone.Instance().m_kItems.Values
        .Where(row => row.nType < card.arrStoneLevel?.Count && row.nLevel <= card.arrStoneLevel[row.nType])
        .Sum(row => row.nNeedCardSoul * (row.nLevel < card.arrStoneLevel![row.nType] ? row.nUpgradeTimes : card.arrStoneStar![row.nType]));
}
