using velmorprotocol;

namespace Shared;

/// <summary>What a general is capable of by himself, source by source. A source whose table row is missing gives none.</summary>
public static class CardAbilities
{
    public static CSVCard.Item? Row(this OneCard card) => CSVCard.Instance().GetItem(card.cardID);

    /// <summary>A card that the table doesn't know counts as the lowest.</summary>
    public static ECardQuality Quality(this OneCard card) => (ECardQuality)(card.Row()?.nQuality ?? 1);

    public static int Style(this OneCard card) => card.Row()?.nStyle ?? 1;

    /// <summary>Table, advance and level: the value that shares are taken of.</summary>
    public static Abilities Base(OneCard card) => FromTable(card) + (Advance(card) ?? default) + (Level(card) ?? default);

    public static Abilities FromTable(OneCard card) =>
        card.Row() is { } row ? new(row.fForce, row.fIntelligence, row.fTroops) : default;

    public static Abilities? Advance(OneCard card) =>
        AdvanceFactor(card.Quality(), card.cardAdvLevel) is { } factor ? FromTable(card).Times(factor) : null;

    public static double? AdvanceFactor(ECardQuality quality, int advanceLevel) =>
        CSVCardAdvanced.Instance().GetItem(advanceLevel) is not { } row ? null : quality switch
        {
            ECardQuality.CQ_White => row.fGAbility,
            ECardQuality.CQ_Black => row.fBAbility,
            ECardQuality.CQ_Silver => row.fVAbility,
            ECardQuality.CQ_Gold => row.fOAbility,
            ECardQuality.CQ_Diamond or ECardQuality.CQ_ShiningStar => row.fDAbility,
            _ => 0,
        };

    public static Abilities? Level(OneCard card) => PerLevel(card.Style())?.Times(card.caredLevel - 1);

    public static Abilities? PerLevel(int style) =>
        CSVCardStyleBonus.Instance().GetItem(style) is { } row ? new(row.nWuliBonus, row.nZhiliBonus, row.nBingliBonus) : null;

    public static Abilities Skin(OneCard card) =>
        CSVCardSkin.Instance().GetItem(card.cardSkinId) is { } skin ? new(skin.nWuLi, skin.nZhiLi, skin.nBingLi) : default;

    public static bool Fits(CSVCardSkin.Item skin, OneCard card) =>
        card.Row() is { } row && skin.nTroopID == row.arrTroopID[0] && skin.arrCardID.Contains(row.id);

    public static int PowerOfSkill(int passiveSkill) => CSVPassiveSkill.Instance().GetItem(passiveSkill)?.nAddZhanli ?? 0;
}
