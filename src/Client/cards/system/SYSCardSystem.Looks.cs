using Engine;
using Shared;
using TVG;
using velmorprotocol;

namespace Client;

/// <summary>The pictures, rims and effects of a general, which skins and rebel fate change.</summary>
public partial class SYSCardSystem
{
    private const string Borders = "UI/Border/";

    public string GetMiliTypeIcon(int guid) => FindOneCard(guid)?.CsvCard is null ? ""
        : $"UI/BigCard/icon_miliType{SysTrainingWarrior.Instance().GetCardTrainingAdvTechType(guid)}_Tex";

    /// <summary>The troops that a general is trained to lead, else his own arm; for a stranger, what his card says.</summary>
    public int ArmsOf(int guid, Card card) =>
        SysTrainingWarrior.Instance().GetCardTrainingAdvTechType(guid) is >= 0 and var held ? held
            : card.GetMiliType() >= (int)EMiliType.MT_FangQiang ? card.GetMiliType()
            : card.Militype();

    public string GetCountryIcon(int nCSVId) => Row(nCSVId) is { } row ? $"UI/BigCard/icon_countryIcon{row.nCountry}_Tex" : "";

    public string GetCardBodyBroderByQuality(int nQuailty) => $"{Borders}icon_cardborder{nQuailty}_Tex";

    public string GetCardIconOutline(
        int nQuality, int nSubQuality) => ((ECardQuality)nQuality, (EDiamondSubQuality)nSubQuality) switch
        {
            (ECardQuality.CQ_Diamond, EDiamondSubQuality.DSQ_Disanxi or EDiamondSubQuality.DSQ_ChaoFan) =>
                Borders + "icon_cardborder_niming_Tex",
            (ECardQuality.CQ_ShiningStar, _) => Borders + "icon_cardborder15_Tex",
            ( >= ECardQuality.CQ_White and <= ECardQuality.CQ_Diamond, _) => GetCardBodyBroderByQuality(nQuality),
            _ => Borders + "icon_cardEmpty_Tex",
        };

    public string GetDiamondCardIconOutline(int nSubQuality) => GetCardIconOutline((int)ECardQuality.CQ_Diamond, nSubQuality);

    public string GetCardIconOutLineSpriteName(int nQuality, int nSubQuality)
    {
        var isJapanese = Game.Instance()?.Data?.GetCurrentLanguage(true) == ELanguage.ja;
        return (isJapanese && nSubQuality != (int)EDiamondSubQuality.DSQ_Disanxi ? "ja_" : "")
            + GetCardIconOutline(nQuality, nSubQuality)[Borders.Length..];
    }

    public string GetCardRealIconBySkinID(string oriPath, bool isSmallIcon, int skinID) =>
        Skin(skinID) is { } skin ? isSmallIcon ? skin.strHeadName : skin.strSkinTexPath : oriPath;

    public void GetCardRealBorderBySkinID(ref string oriPath, bool isRes, int skinID) =>
        oriPath = Skin(skinID) is { } skin ? isRes ? skin.strResBorder : skin.strCardBorder : oriPath;

    public string GetCardRealEffectBySkinID(string oriPath, int skinID) => Skin(skinID)?.strFX ?? oriPath;

    /// <summary>The effect over the card's picture: of his skin, else of his rebel fate, else of a special card.</summary>
    public string GetCardSpecialEffect0Path(Card? kCard) => kCard is null ? "" : GetCardRealEffectBySkinID(
        FateEffect(kCard) ?? CSVCardSpecial.Instance().GetItem(kCard.GetCsvId())?.strFX ?? "", kCard.GetSkinId());

    public string? GetFateOutLine(int nSkillId, int nQuality) =>
        (nQuality == (int)ECardQuality.CQ_ShiningStar ? kStarShiningFateSkillToOutLine : kFateSkillToOutLine)
            .GetValueOrDefault(nSkillId);

    public string? GetFateSpIcon(int nSkillId) => kFateSkillToSpIcon.GetValueOrDefault(nSkillId);

    public bool IsRebelFateCard(int nCardID) => kRebelFateCard.Contains(nCardID);

    public bool IsInCSVRebelFate(int nCardCsvId) => TalentsOf(nCardCsvId).Count > 0;

    /// <summary>The skill at the very end of a general's rebel fate; 0 for none.</summary>
    public int GetCSVCardRebelFateSkillId(int nCSVID) =>
        CellNumbers.Last(TalentsOf(nCSVID).LastOrDefault(static row => row.strSkill.Length > 0)?.strSkill ?? "");

    /// <summary>All talents of a general at their top.</summary>
    public ValueGroup GetMaxRebelFateTalent(int nCardId) => new()
    {
        values = [.. RebelFate.Talents(new OneCard { cardID = nCardId })
            .Select(static row => new ValuePair { key = row.nTalentID, value = row.nMaxSkillLv })],
    };

    /// <summary>A general of the third series casts the skill that ends his rebel fate.</summary>
    public bool IsFinishRebelFateDisanxi(int nCsvID, int nCastSkillID) =>
        Row(nCsvID) is { nQuality: (int)ECardQuality.CQ_Diamond, nSubQuality: (int)EDiamondSubQuality.DSQ_Disanxi } row
        && nCastSkillID != 0 && nCastSkillID != row.nSkill
        && TalentsOf(nCsvID).FirstOrDefault(talent => talent.nTalentID == TalentsOf(nCsvID).Count) is { } last
        && CellNumbers.Last(last.strSkill) == nCastSkillID;

    /// <summary>Shows a general of the table at his best. A second tip within about two seconds is ignored.</summary>
    public void ShowCardTip(int nCSVID, bool bGet, bool bEditor, bool bNewUI1, int skin)
    {
        if (m_nCDTime != 0 || GetNewSingleCard(nCSVID, -1, -1, null) is not { } record)
        {
            return;
        }

        m_nCDTime = UT_TimeSystem.Instance().GetServerTime();
        if (ResourceMgr.SyncLoadResource("Prefab/UI_Card_Tip_Prefab", true, false).OrNull()?.Get<UICardTip>() is { } tip)
        {
            tip.Transform.LocalPosition = default;
            UIManager.Instance().LiftOverPages(tip.Owner);
            tip.SetData(record, new Card(record.cardID, record.caredLevel, record.cardAdvLevel, skin, 0, 0),
                INVALID_GUID, bGet, bEditor);
        }
    }

    private static CSVCardSkin.Item? Skin(int id) => id == 0 ? null : CSVCardSkin.Instance().GetItem(id);

    private static IReadOnlyList<CSVRebelFate.Item> TalentsOf(int cardId) => CSVRebelFate.Instance().Of(cardId, cardId);

    // The effect of the talent that gave his skill, else of the last one that he has reached; his own rows before his parent's.
    private string? FateEffect(Card card)
    {
        IReadOnlyList<CSVRebelFate.Item>[] chains = [TalentsOf(card.GetCsvId()), TalentsOf(card.CsvCard?.nParentID ?? 0)];
        var (skill, lastTalent) = (0, card.GetRebelFateTalent()?.values?.LastOrDefault()?.key ?? 0);
        var bySkill = IsRebelFateCard(card.GetCsvId()) && card.GetRebelFateSkill() != 0 ? Search(GivesHisSkill) : null;
        return bySkill ?? Search(row => row.nTalentID <= lastTalent);

        // A row without skills stands for the skill of the row before it.
        bool GivesHisSkill(CSVRebelFate.Item row) =>
            (skill = row.strSkill.Length > 0 ? CellNumbers.Last(row.strSkill) : skill) == card.GetRebelFateSkill();

        string? Search(Func<CSVRebelFate.Item, bool> fits) => chains
            .Select(chain => chain.Where(fits).ToList().FindLast(static row => row.strFX.Length > 0))
            .Select(row => card.Quality() == (int)ECardQuality.CQ_ShiningStar ? row?.strFxStarShining : row?.strFX)
            .FirstOrDefault(static path => !string.IsNullOrEmpty(path));
    }
}
