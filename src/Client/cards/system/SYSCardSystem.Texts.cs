/*
 * Makes the texts that describe a general: what his skill does, with numbers, and what his
 * quality, troops, nation and bonuses are called. Each skill text first settles which skill is
 * cast and with which abilities, and SkillText then fills the table's description from them. The
 * overloads differ in those abilities: by level alone, with everything a stored general has, or as
 * the card carries them. Many of the names go through Named, which turns a position into a
 * language key and gives an empty text where there is none. The rest looks up passive skills by id
 * or type.
 */
using Shared;
using static Shared.ECardBonusType;

namespace Client;

/// <summary>Skill texts with their numbers, and the names of what a general is.</summary>
public partial class SYSCardSystem
{
    public const string strDmgParam = "[dmg_param]";
    public const string strCureParam = "[cure_param]";
    public const string strDuration = "[duration]";
    public const string strDmgParam1 = "[dmg_param1]";
    public const string strCureParam1 = "[cure_param1]";
    public const string strDuration1 = "[duration1]";

    /// <summary>
    /// Language keys by source of a bonus. A source that isn't listed gets an empty title, so a new
    /// one needs a line here to be named.
    /// </summary>
    private static readonly Dictionary<ECardBonusType, string> _bonusTitles = new()
    {
        [CBT_Stone] = "UI_CardOpreation_Title04",
        [CBT_Tech] = "Tech",
        [CBT_MagicWeapon] = "RT_Weapon",
        [CBT_Training] = "UI_CardOpreation_Title05",
        [CBT_Juexing] = "UI_CardOpreation_Title07",
        [CBT_Rune] = "Rune_System",
        [CBT_BattleArray] = "UI_BattleArray_Text01",
        [CBT_School] = "UI_School_Notice17",
        [CBT_RebelFate] = "UI_Rebel_Fate_01",
        [CBT_CardSkin] = "UI_Card_Skin_01",
        [CBT_BattleFormation] = "UI_Battle_Formation_01",
        [CBT_TianMing] = "UI_CardOpreation_Destiny",
        [CBT_Group_Base] = "UI_BuiDui_Title_BaseAtt",
        [CBT_Group_Retinue] = "Retinue",
    };

    // The types of passive skills that the screens tint as defending.
    private static readonly HashSet<int> _defending = [0, 1, 2, 4, 9, 12, 13, 15, 16, 18, 1034];

    /// <summary>A skill as a general of the table casts it at the last level.</summary>
    public string GetCardSkillDesc(int nCsvId, int nSkillId) =>
        ValidCsvId(nCsvId) ? SkillText(nSkillId, ByLevel(new Card(nCsvId, GetCSVMaxCardLevel(), 0, 0, 0, 0))) : "";

    /// <summary>With everything that strengthens a stored general.</summary>
    public string GetCardSkillDesc(int guid) =>
        FindOneCard(guid) is { } card ? SkillText(CastSkill(card), Army.Of(guid, card.Record)) : "";

    /// <summary>
    /// Counts only what the level gives, through ByLevel, even if the card is a stored general with
    /// weapon and stones.
    /// </summary>
    public string GetCardSkillDesc(Card? kCard, bool bBaseAttFlag) =>
        kCard is null ? "" : SkillText(CastSkill(kCard), ByLevel(kCard));

    /// <summary>With the abilities that the card carries.</summary>
    public string GetFakeCardSkillDesc(Card? kCard) =>
        kCard is null ? "" : SkillText(CastSkill(kCard), new Abilities(kCard.GetWuli(), kCard.GetZhili(), kCard.GetBingli()));

    /// <summary>
    /// Qualities count from 1: 1 takes the first name, while 0 or a number past the end gives an
    /// empty text.
    /// </summary>
    public string GetCardQualityName(int nQuality) => UTF8String.ms_arrCardQuality.ElementAtOrDefault(nQuality - 1) ?? "";

    /// <summary>
    /// The names must stay in the order of the enum, as the distance from CQ_White is the position.
    /// </summary>
    public string GetCardQuailtyName(ECardQuality eQuailty) => Named(eQuailty - ECardQuality.CQ_White,
        "CardBrowse_QualityWhite", "CardBrowse_QualityBlack", "CardBrowse_QualitySilver", "CardBrowse_QualityGold",
        "CardBrowse_QualityDiamond");

    public string GetCardMiliName(EMiliType eType) => Named((int)eType, "CardBrowse_Qiang", "CardBrowse_Gong", "CardBrowse_Qi");

    public string GetCardAdvLevelName(int nLevel) =>
        Named(nLevel, "CardBrowse_Pu", "CardBrowse_Zhen", "CardBrowse_Gui", "CardBrowse_Shen");

    public string GetCardCountryName(ENation eType) =>
        Named(eType - ENation.N_Wei, "CardBrowse_Wei", "Shu", "CardBrowse_Wu", "CardBrowse_Other");

    /// <summary>
    /// The nulls hold the places of types 1 and 5, which have no name. Taking them out would shift
    /// the later names.
    /// </summary>
    public string GetCardUnCommonName(int nType) =>
        Named(nType, "UI_CardSheetShop_Tip10", null, "UI_CardSheetShop_Tip11", "UI_CardSheetShop_Tip12",
            "UI_CardSheetShop_Tip13", null, "UI_CardSheetShop_Tip14", "UI_CardSheetShop_Tip15");

    /// <summary>
    /// The title is the only key, at position 0; a missing one arrives as null and becomes an empty
    /// text.
    /// </summary>
    public string GetCardBonusTitleName(ECardBonusType eType) => Named(0, _bonusTitles.GetValueOrDefault(eType));

    public string GetPassiveSkillName(int nSkillID) => CSVPassiveSkill.Instance().GetItem(nSkillID)?.strName ?? "";

    /// <summary>
    /// An unknown id gives "Error" here, where the other names are left empty.
    /// </summary>
    public string GetCardNameByCSVId(int nId) => Row(nId)?.strName ?? "Error";

    /// <param name="nId">A type of passive skill.</param>
    public int GetPassiveSkillBigType(int nId) => _defending.Contains(nId) ? 1 : 0;

    /// <summary>
    /// Several skills may share a type; the first one in the table's order is taken, and 0 stands
    /// for none.
    /// </summary>
    public int GetPassiveSkillIdByType(int nType) =>
        CSVPassiveSkill.Instance().m_kItems.Values.FirstOrDefault(row => row.nType == nType)?.id ?? 0;

    /// <summary>
    /// An unknown skill gives 0, a number that is also listed in _defending.
    /// </summary>
    public int GetPassiveSkillType(int nId) => CSVPassiveSkill.Instance().GetItem(nId)?.nType ?? 0;

    /// <summary>Appends the passive skills of a general of the table.</summary>
    public bool GetCardAttrs(int iCardID, List<int> arrPassiveSkills)
    {
        // The skills are added to what the list already holds, so the caller passes an empty list
        // for this general's alone. The id is checked only for the result.
        new Card(iCardID, 1, 0, 0, 0, 0).PassiveSkillIDS(arrPassiveSkills);
        return ValidCsvId(iCardID);
    }

    /// <summary>
    /// A position outside the keys, below 0 included, or a null key gives an empty text, so callers
    /// needn't check their enum values.
    /// </summary>
    private static string Named(int index, params ReadOnlySpan<string?> keys) =>
        index >= 0 && index < keys.Length && keys[index] is { } key ? ConstString.Lan(key, true) : "";

    /// <summary>
    /// A skill from rebel fate takes the place of the general's own; 0 means that he has none.
    /// </summary>
    private static int CastSkill(Card card) => card.GetRebelFateSkill() is not 0 and var skill ? skill : card.SkillId();

    /// <summary>
    /// INVALID_GUID and the single source CBT_Level keep out what belongs to a particular stored
    /// general.
    /// </summary>
    private static Abilities ByLevel(Card card) => Army.Of(INVALID_GUID, card.Record, [CBT_Level]);

    /// <summary>
    /// The new card only carries the three abilities to ResolveActive. A skill without a table row
    /// gives an empty text.
    /// </summary>
    private static string SkillText(int skill, Abilities caster) =>
        SYSBattleSystem.Instance().GetCSVSkill(skill, SkillType.NormalSkill) is { } row
            ? SYSInfoSystem.ResolveActive(row.strDesc, skill,
                new Card { m_nWuli = caster.Force, m_nZhili = caster.Intelligence, m_nBingli = caster.Troops })
            : "";
}
