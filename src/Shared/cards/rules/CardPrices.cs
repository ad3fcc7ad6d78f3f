using velmorprotocol;

namespace Shared;

/// <summary>What levels and advances of a general cost, and what comes back when he is decomposed.</summary>
public static class CardPrices
{
    public const int LastAdvance = 3;

    /// <summary>Before his next advance a general needs this many levels for each one that he has.</summary>
    public const int LevelsPerAdvance = 30;

    /// <summary>An advance takes this many generals like the one who advances, or their weight in lesser ones.</summary>
    public const int EqualsNeeded = 3;

    private const int Percent = 100;

    /// <summary>Card souls for that many more levels; 0 beyond the last one.</summary>
    public static int Levels(int level, int more, int quality) => quality >= (int)ECardQuality.CQ_Diamond
        ? Between(level, more, static row => row.nFSTotalCardSoul)
        : Between(level, more, static row => row.nTotalCardSoul);

    /// <summary>Blood jade for that many more levels, which only diamond generals and better pay.</summary>
    public static int LevelsInBlood(int level, int more) => Between(level, more, static row => row.nTotalBloodJade);

    /// <summary>Card souls for reaching an advance level from the one below.</summary>
    public static int Advance(int advanceLevel, ECardQuality quality) =>
        CSVCardAdvanced.Instance().GetItem(advanceLevel) is not { } row ? 0 : quality switch
        {
            ECardQuality.CQ_White => row.nGCardUpgSoul,
            ECardQuality.CQ_Black => row.nBCardUpgSoul,
            ECardQuality.CQ_Silver => row.nVCardUpgSoul,
            ECardQuality.CQ_Gold => row.nOCardUpgSoul,
            _ => 0,
        };

    /// <summary>
    /// Card souls for the next advance. Lesser sacrifices are made up into equals on the way,
    /// which has its price too.
    /// </summary>
    public static int Advance(OneCard card, IReadOnlyCollection<OneCard> sacrifices)
    {
        const int MakeOne = EqualsNeeded + 1;
        var quality = card.Quality();
        var total = Advance(card.cardAdvLevel + 1, quality);
        if (card.cardAdvLevel == 0)
        {
            return total;
        }

        var plain = LevelsAt(0).OrderDescending().ToList();
        var lacking = EqualsNeeded - LevelsAt(2).Count();
        if (card.cardAdvLevel == 2 && lacking != 0)
        {
            var once = LevelsAt(1).Concat(plain.Take(plain.Count / MakeOne)).OrderDescending().ToList();
            total += once.SkipLast(1).Take(lacking).Where(static level => level < LevelsPerAdvance)
                .Sum(static level => Between(level, LevelsPerAdvance - level, static row => row.nTotalCardSoul));
            total += once.Count / MakeOne * Advance(2, quality);
        }

        return total + (plain.Count / MakeOne * Advance(1, quality));

        IEnumerable<int> LevelsAt(int advance) =>
            sacrifices.Where(other => other.cardAdvLevel == advance).Select(static other => other.caredLevel);
    }

    /// <summary>How much a general counts when he is given up for another's advance.</summary>
    public static int Weight(int advanceLevel) => advanceLevel is >= 1 and <= LastAdvance ? 1 << (2 * advanceLevel) : 1;

    /// <summary>Card souls that come back from a general; those spent on his stones don't.</summary>
    public static int Decompose(OneCard card)
    {
        if (card.Row() is not { } row)
        {
            return 0;
        }

        var fixedSouls = CSVFixedCardSoul.Instance().GetItem(row.nDecIndex)?.fixedCardSoul ?? 0;
        var level = CSVCardLevel.Instance().GetItem(card.caredLevel);
        if (card.Quality() == ECardQuality.CQ_Diamond)
        {
            return fixedSouls + ((level?.nFSTotalCardSoul ?? 0) / 2);
        }

        var advances = Enumerable.Range(1, Math.Max(0, card.cardAdvLevel)).Sum(advance => Advance(advance, card.Quality()));
        return fixedSouls + (advances / 2) + ((level?.nTotalCardSoul ?? 0) / 2);
    }

    /// <summary>Blood jade that comes back from a general.</summary>
    public static int DecomposeBlood(OneCard card) => card.Row() is not { } row ? 0
        : (CSVFixedCardSoul.Instance().GetItem(row.nDecIndex)?.nfixedBlood ?? 0)
        + (card.Quality() == ECardQuality.CQ_Gold
            ? CSVCardAdvanced.Instance().GetItem(card.cardAdvLevel)?.nCardDecBlood ?? 0
            : 0);

    /// <summary>The souls of a whole selection with what a guild of this level adds.</summary>
    public static long WithGuild(long souls, int guildLevel) =>
        souls + ((CSVGuildTech.Instance().GetItem(guildLevel)?.nCardDecPercentCount ?? 0) * souls / Percent);

    private static int Between(int level, int more, Func<CSVCardLevel.Item, int> total) =>
        CSVCardLevel.Instance().GetItem(level) is { } from && CSVCardLevel.Instance().GetItem(level + more) is { } to
            ? total(to) - total(from)
            : 0;
}
