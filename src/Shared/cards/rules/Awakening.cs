using velmorprotocol;

namespace Shared;

/// <summary>A general's awakening: its levels, what they give, and the talents to choose from.</summary>
public static class Awakening
{
    public const int MostFedAtOnce = 5;
    public const int Choices = 2;

    private const int SettingsRow = 1;
    private const int TopWithoutRows = 30;

    // The type of passive skill that gives an army its soul gauge.
    private const int SoulGauge = 44;

    /// <summary>What awakening costs besides the material.</summary>
    public static Reward? Price => CSVCardJuexingConf.Instance().GetItem(SettingsRow) is { } row
        ? new Reward((ERewardType)row.costOthers[0], 0, row.costOthers[1])
        : null;

    public static bool IsPossible(OneCard card) => card.Quality() >= ECardQuality.CQ_Diamond;

    /// <summary>Pieces in the third series, else a card; none where the row names none.</summary>
    public static Reward? Material(CSVCard.Item row) =>
        row is { nQuality: (int)ECardQuality.CQ_Diamond, nSubQuality: (int)EDiamondSubQuality.DSQ_Disanxi }
            ? new Reward(ERewardType.RG_REBEL_FATE_PIECE, row.id, row.nAdvResAmt)
            : row.nMaterialID == 0 ? null : new Reward(ERewardType.RT_Card, row.nMaterialID, 1);

    public static int Level(int experience)
    {
        var level = 1;
        foreach (var row in CSVCardJuexingLevel.Instance().m_kItems.Values)
        {
            if (row.nNeedExp > experience)
            {
                break;
            }

            level = row.id;
        }

        return level;
    }

    /// <summary>The highest level that this light allows; 0 for none.</summary>
    public static int LevelByLight(int light) =>
        CSVCardJuexingLevel.Instance().m_kItems.Values.TakeWhile(row => row.needLight <= light).LastOrDefault()?.id ?? 0;

    public static int LevelByQuality(ECardQuality quality) =>
        CSVCardJuexingLevel.Instance().m_kItems.Values.LastOrDefault(row => row.nQuality <= (int)quality)?.id ?? TopWithoutRows;

    /// <summary>How far feeding can bring the general now.</summary>
    public static int TopLevel(OneCard card) => Math.Min(LevelByQuality(card.Quality()), LevelByLight(CardStones.Light(card)));

    /// <summary>What a general gives when he is fed to another.</summary>
    public static int Experience(OneCard fed) =>
        (CSVCardJuexingQuality.Instance().GetItem((int)fed.Quality())?.nAddExp ?? 0) * (int)MathF.Pow(4, fed.cardAdvLevel);

    /// <summary>The row of the level that the general has reached; none while he isn't awakened.</summary>
    public static CSVCardJuexingTalent.Item? Reached(OneCard card) =>
        card.juexingActive ? CSVCardJuexingTalent.Instance().Find(card.Style(), Level(card.juexingExp)) : null;

    public static Abilities Bonus(OneCard card) => Reached(card) is { } row ? new(row.addWu, row.addZhi, row.addBing) : default;

    /// <summary>What the general adds on top as a follower.</summary>
    public static Abilities FollowerBonus(OneCard card) => Abilities.Each(Reached(card)?.addRetinue ?? 0);

    /// <summary>The passive skill of the general's arm at his awakening level.</summary>
    public static int Skill(OneCard card) =>
        CSVCardJuexingTalent.Instance().Find(card.Style(), Level(card.juexingExp)) is not { } row
            ? 0
            : (EMiliType?)card.Row()?.nMiliType switch
            {
                EMiliType.MT_QiangBing => CellNumbers.First(row.nQiangSkillID),
                EMiliType.MT_GongBing => CellNumbers.First(row.nGongSkillID),
                EMiliType.MT_QiBing => CellNumbers.First(row.nQiSkillID),
                _ => 0,
            };

    /// <summary>
    /// What a general who lends an army his soul takes into battle: the gauge, and a skill that sleeps until it is first full.
    /// </summary>
    public static List<int> Soul(int sleeping) =>
        [.. new[] { CSVPassiveSkill.Instance().Find(SoulGauge, 1)?.id ?? 0, sleeping }.Where(static skill => skill > 0)];

    /// <summary>
    /// The levels of a style that offer a choice.
    /// A general keeps one number for each: 0, or the talent chosen.
    /// </summary>
    public static List<CSVCardJuexingTalent.Item> ChoicePoints(int style) =>
    [
        .. CSVCardJuexingTalent.Instance().m_kItems.Values
            .Where(row => row.nStyle == style && row.nTalentChoice1.Length + row.nTalentChoice2.Length > 0),
    ];

    public static int PointsReached(OneCard card)
    {
        var level = Level(card.juexingExp);
        return ChoicePoints(card.Style()).TakeWhile(point => point.nJuexingLevel <= level).Count();
    }

    /// <summary>The passive skill of a choice, the same for generals of all arms; 0 where there is none.</summary>
    public static int Talent(CSVCardJuexingTalent.Item point, int choice) =>
        CellNumbers.First(choice == 1 ? point.nTalentChoice1 : choice == 2 ? point.nTalentChoice2 : "");

    public static List<int> ChosenTalents(OneCard card) =>
        [.. ChoicePoints(card.Style()).Zip(card.juexingTalent ?? [], Talent)
            .Where(static skill => skill != 0)];
}

public sealed partial class CSVCardJuexingTalent
{
    private ILookup<(int Style, int Level), Item>? _byLevel;

    public Item? Find(int style, int level) =>
        (_byLevel ??= m_kItems.Values.ToLookup(static row => (row.nStyle, row.nJuexingLevel)))[(style, level)].FirstOrDefault();
}
