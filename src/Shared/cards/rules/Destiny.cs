using velmorprotocol;

namespace Shared;

/// <summary>What a general's destiny has come to.</summary>
/// <param name="Skill">The passive skill of his level; 0 for none.</param>
public readonly record struct Destiny(int Points, int SkillPower, int Skill)
{
    public int Power => SkillPower + (2 * Points);

    public static bool IsPossible(OneCard card) => card.Quality() == ECardQuality.CQ_ShiningStar;

    public static Destiny Of(OneCard card)
    {
        if (card is { mingmenLvl: 0, mingweiExp: 0 } || Levels(card) is not { } levels)
        {
            return default;
        }

        var (points, power, skill) = (0, 0, 0);
        if (card.mingmenLvl >= 1 && card.mingmenLvl <= levels.Length)
        {
            foreach (var id in levels.AsSpan(0, card.mingmenLvl))
            {
                points += CSVMingMen.Instance().GetItem(id) is { } passed ? passed.nJiangli + passed.arrMingWei.Sum() : 0;
            }

            if (CSVMingMen.Instance().GetItem(levels[card.mingmenLvl - 1]) is { } current)
            {
                skill = CSVPassiveSkill.Instance().GetItem(current.nSoldierA)?.id ?? 0;
                power = CardAbilities.PowerOfSkill(current.nSoldierA) + CardAbilities.PowerOfSkill(current.nPSkill);
            }
        }

        if (Next(card) is { nMingWeiExpEach: > 0 } next)
        {
            points += next.arrMingWei.Take(card.mingweiExp / next.nMingWeiExpEach).Sum();
        }

        return new(points, power, skill);
    }

    /// <summary>The level that the general works towards; none at the end.</summary>
    public static CSVMingMen.Item? Next(OneCard card) =>
        Levels(card).At(card.mingmenLvl) is not 0 and var id ? CSVMingMen.Instance().GetItem(id) : null;

    /// <summary>With this much exp all steps of the level are full, and it can be opened.</summary>
    public static int FullExperience(CSVMingMen.Item level) => level.arrMingWei.Length * level.nMingWeiExpEach;

    public static Reward OpeningPrice(CSVMingMen.Item level) =>
        new((ERewardType)level.nCostStoneNum[0], level.nCostStoneNum[1], level.nMingHeResCount);

    private static int[]? Levels(OneCard card) =>
        card.Row() is { } row ? CSVMingMenStyle.Instance().GetItem(row.nStyle)?.arrMingMen : null;
}
