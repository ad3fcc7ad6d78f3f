using velmorprotocol;

namespace Shared;

/// <summary>What a general is able of without a troop, source by source. A missing table row gives nothing.</summary>
public static class CardAbilities
{
    private const int StarsOfAStoneLevel = 4;
    private const int LevelsOfATech = 4;
    private const int Diamond = 5;

    /// <summary>Everything that the general brings alone.</summary>
    public static Abilities Alone(OneCard card, SCDataSoldiresTech? tech) => Base(card) + Tech(card, tech) + Stones(card) + Awakening(card) + Skin(card);

    /// <summary>Table, advance and level: the value that shares are taken of.</summary>
    public static Abilities Base(OneCard card) => FromTable(card) + Advance(card) + Level(card);

    public static Abilities FromTable(OneCard card) => Row(card) is { } row ? new(row.fForce, row.fIntelligence, row.fTroops) : default;

    public static Abilities Advance(OneCard card) => CSVCardAdvanced.Instance().GetItem(card.cardAdvLevel) is not { } row ? default : FromTable(card).Times(Row(card)?.nQuality switch
    {
        1 => row.fGAbility,
        2 => row.fBAbility,
        3 => row.fVAbility,
        4 => row.fOAbility,
        5 or 6 => row.fDAbility,
        _ => 0,
    });

    public static Abilities Level(OneCard card) => Row(card) is { } row && CSVCardStyleBonus.Instance().GetItem(row.nStyle) is { } style
        ? new Abilities(style.nWuliBonus, style.nZhiliBonus, style.nBingliBonus).Times(card.caredLevel - 1)
        : default;

    public static Abilities Stones(OneCard card) => Abilities.Sum(
        from stone in CSVStone.Instance().m_kItems.Values
        let level = card.arrStoneLevel?.ElementAtOrDefault(stone.nType) ?? 0
        where stone.nLevel >= 1 && stone.nLevel <= level
        let stars = stone.nLevel < level ? StarsOfAStoneLevel : card.arrStoneStar?.ElementAtOrDefault(stone.nType) ?? 0
        select new Abilities(stone.nWuli, stone.nZhili, stone.nBingli).Times(stars));

    public static Abilities Awakening(OneCard card) => Talent(card) is { } talent ? new(talent.addWu, talent.addZhi, talent.addBing) : default;

    public static Abilities Skin(OneCard card) => CSVCardSkin.Instance().GetItem(card.cardSkinId) is { } skin ? new(skin.nWuLi, skin.nZhiLi, skin.nBingLi) : default;

    /// <summary>The share of the base that the soldiers of the general's arm have learned.</summary>
    public static Abilities Tech(OneCard card, SCDataSoldiresTech? tech)
    {
        if (Row(card)?.nMiliType is not { } arm || tech?.soldires?.ElementAtOrDefault(arm) is not { } learned || CSVTechConfig.Instance().GetItem(arm) is not { } config)
        {
            return default;
        }

        int[] ranks = [config.SldLevel1, config.SldLevel2, config.SldLevel3, config.SldLevel4, config.SldLevel5];
        var soldiers = ranks.Take(learned.level).Select(CSVSoldier.Instance().GetItem).OfType<CSVSoldier.Item>().ToList();
        var steps = soldiers.SelectMany((soldier, index) => Steps(soldier, index + 1 < learned.level ? null : learned.itemsLevel ?? []));
        var shares = soldiers.Select(row => (Force: (double)row.fWuliBonus, Intelligence: (double)row.fZhiliBonus, Troops: (double)row.fBingliBonus))
            .Concat(steps.Select(row => (Force: row.fWuliBonus, Intelligence: row.fZhiliBonus, Troops: row.fBingliBonus)))
            .ToList();
        return Base(card).Times(shares.Sum(share => share.Force), shares.Sum(share => share.Intelligence), shares.Sum(share => share.Troops));
    }

    /// <summary>What the general adds to a commander as a follower, before their cooperation.</summary>
    public static Abilities AsFollower(OneCard card, SCDataSoldiresTech? tech)
    {
        var (own, share) = (Alone(card, tech), FollowerShare(Row(card)?.nQuality ?? 0, card.cardAdvLevel));

        // In single precision: 0.3 of 10 is 3 there, and 2.99 in a wider product.
        return new Abilities((int)(share * own.Force), (int)(share * own.Intelligence), (int)(share * own.Troops)) + Abilities.Each(Talent(card)?.addRetinue ?? 0);
    }

    public static float FollowerShare(int quality, int advanceLevel) => (quality >= Diamond ? 3 : advanceLevel) switch
    {
        0 => 0.2f,
        1 => 0.3f,
        2 => 0.4f,
        3 => 0.5f,
        _ => 0,
    };

    /// <summary>By how much more a follower counts under this commander; the last entry that names the follower holds.</summary>
    public static double Cooperation(OneCard commander, OneCard follower)
    {
        if (Row(commander) is not { } row || Row(follower)?.arrTroopID[0] is not { } troopId)
        {
            return 0;
        }

        (int Id, double Share)[] entries =
        [
            (row.nCoopID1, row.fCoopBonus1), (row.nCoopID2, row.fCoopBonus2), (row.nCoopID3, row.fCoopBonus3),
            (row.nCoopID4, row.fCoopBonus4), (row.nCoopID5, row.fCoopBonus5), (row.nCoopID6, row.fCoopBonus6),
        ];
        return entries.LastOrDefault(entry => entry.Id != -1 && entry.Id == troopId).Share;
    }

    private static CSVCard.Item? Row(OneCard card) => CSVCard.Instance().GetItem(card.cardID);

    // The techs of one rank of soldiers; without levels all of them, as for a rank that is left behind.
    private static IEnumerable<CSVTechLevel.Item> Steps(CSVSoldier.Item soldier, List<int>? levels) =>
        new[] { soldier.nTech1ID, soldier.nTech2ID, soldier.nTech3ID, soldier.nTech4ID }
            .SelectMany((id, index) => CSVTech.Instance().GetItem(id) is { } tech
                ? new[] { tech.nLevel1ID, tech.nLevel2ID, tech.nLevel3ID, tech.nLevel4ID }.Take(levels?.ElementAtOrDefault(index) ?? LevelsOfATech)
                : [])
            .Select(CSVTechLevel.Instance().GetItem).OfType<CSVTechLevel.Item>();

    private static CSVCardJuexingTalent.Item? Talent(OneCard card)
    {
        if (!card.juexingActive || Row(card) is not { } row)
        {
            return null;
        }

        var level = CSVCardJuexingLevel.Instance().m_kItems.Values.TakeWhile(step => step.nNeedExp <= card.juexingExp).LastOrDefault()?.id ?? 1;
        return CSVCardJuexingTalent.Instance().m_kItems.Values.FirstOrDefault(talent => talent.nStyle == row.nStyle && talent.nJuexingLevel == level);
    }
}
