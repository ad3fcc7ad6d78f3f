using Engine;
using Shared;
using TVG;
using velmorprotocol;

namespace Client;

/// <summary>The awakening of generals. It keeps nothing: every change comes as a new card.</summary>
public class SYSJueXing : Singleton<SYSJueXing>
{
    private const int MostBattlePoints = 10000;

    public void Init()
    {
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_CARD_UPDATE, OnCardUpdate);
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_CARD_JUEXING_EATE_CARD, OnCardsFed);
    }

    /// <param name="nCardID">A guid, here and in the other requests.</param>
    public void OnReqJueXingActive(int nCardID) =>
        Ask(Wire.Numbers(nCardID), ProtocolType.CS_CARD_JUEXING_ACTIVE, ProtocolType.SC_CARD_JUEXING_ACTIVE);

    public void OnReqUpgradeCard(int nTargetID, List<int> kList) =>
        Ask(Wire.Numbers([nTargetID, .. kList]), ProtocolType.CS_CARD_JUEXING_EATE_CARD, ProtocolType.SC_CARD_UPDATE);

    /// <param name="nType">The first talent or the second.</param>
    public void OnReqJueXingTalent(int nCardID, int nJueXingLevel, int nType) =>
        Ask(Wire.Numbers(nCardID, nJueXingLevel, nType), ProtocolType.CS_CARD_JUEXING_CHOICE_TALENT, ProtocolType.SC_CARD_UPDATE);

    public void OnReqClearTalent(int nCardID) =>
        Ask(Wire.Numbers(nCardID), ProtocolType.CS_CARD_JUEXING_CLEAR_TALENT, ProtocolType.SC_CARD_JUEXING_CLEAR_TALENT);

    public int GetJueXingLevelByExp(int nExp) => Awakening.Level(nExp);

    /// <summary>The highest level that the light of his stones allows.</summary>
    public int GetJueXingMaxLv(Card? kCard) => Awakening.LevelByLight(SYSCardSystem.Instance().CurrentLight(kCard));

    public int GetMaxJueXingLimit() => CSVCardJuexingLevel.Instance().m_kItems.Keys.DefaultIfEmpty().Max();

    public int GetMaxJueXingBattlePoint() => MostBattlePoints;

    public CSVCardJuexingTalent.Item? GetCardJueXingTalentCSV(int nStyle, int nJuexingLevel) =>
        CSVCardJuexingTalent.Instance().Find(nStyle, nJuexingLevel);

    /// <param name="nLevel">0 for the level that he has.</param>
    public CSVCardJuexingTalent.Item? GetCardTalentItem(Card? kCard, int nLevel) =>
        kCard is null ? null : GetCardJueXingTalentCSV(kCard.Style(), nLevel == 0 ? kCard.GetJueXingLevel() : nLevel);

    /// <summary>The passive skills to choose from, two for each choice point.</summary>
    public List<int> GetCardTalentIDList(int nStyle) =>
    [
        .. Awakening.ChoicePoints(nStyle).SelectMany(static point => new[] { point.nTalentChoice1, point.nTalentChoice2 })
            .Where(static cell => cell.Length > 0).Select(CellNumbers.First),
    ];

    public List<int> GetCardTalentLevelList(Card? kCard) =>
        kCard is null ? [] : Awakening.ChoicePoints(kCard.Style()).ConvertAll(static point => point.nJuexingLevel);

    public int GetCardTalentChoose(Card? kCard, int nIndex) => (kCard?.GetJueXingMask()).At(nIndex);

    /// <summary>How many choice points he has reached.</summary>
    public int OnGetJueXingGrade(Card? kCard) => kCard is null ? 0 : Awakening.PointsReached(kCard.Record);

    /// <summary>How many of those are still open.</summary>
    public int GetJueXingPoint(Card? kCard) =>
        OnGetJueXingGrade(kCard) - (kCard?.GetJueXingMask().Count(static choice => choice != 0) ?? 0);

    public int OnGetJueXingSkillId(Card? kCard) => kCard is null ? 0 : Awakening.Skill(kCard.Record);

    public string GetCardJueXingSkillTex(Card? kCard) => GetCardTalentItem(kCard, 0)?.nSkillIcon ?? "";

    public List<int> GetCardJueXingPassiveSkill(Card? kCard) => kCard is null ? [] : Awakening.ChosenTalents(kCard.Record);

    public int GetOneCardExp(int guid) =>
        SYSCardSystem.Instance().FindOneCard(guid) is { } card ? Awakening.Experience(card.Record) : 0;

    public int GetExpOfCard(List<int> kList) => kList.Sum(GetOneCardExp);

    /// <summary>The weakest untouched generals that can be spared as feed.</summary>
    public List<int> GetAutoSelectCard(int guid)
    {
        var (others, levels) = (new CardGuidFilter(), new CardLevelFilter(CardLevelFilter.Level_FILTER_TYPE.AFT_KEEP));
        var free = new CardUsingFilter(CardUsingFilter.USING_FILTER_TYPE.UFT_KEEP, false);
        others.AddGuid(guid);
        free.AddUsingState(ECardUsingState.CUS_Free);
        levels.AddLevel(1);
        var filters = new CardFilterController();
        filters.AddFilter(others);
        filters.AddFilter(free);
        filters.AddFilter(new GeneralsAway());
        filters.AddCommonFilter([0]);
        filters.AddFilter(levels);
        filters.AddQualityFilter([.. Enumerable.Range(1, (int)ECardQuality.CQ_Gold)]);
        filters.AddFilter(new CardLockedFilter(CardLockedFilter.LOCK_FILTER_TYPE.CFT_REMOVE));

        var sorter = new CardSorter();
        sorter.AddComparer(new CardQualityComparer(CardQualityComparer.QUALITY_SORT_TYPE.QST_SML_IN_FRONT));
        sorter.AddComparer(new CardAbilityComparer(ECardAbility.CA_Zhanli,
            CardAbilityComparer.ABILITY_SORT_TYPE.ZST_SML_IN_FRONT, 0));

        var generator = new CardListGenerator();
        generator.SetFitlerController(filters);
        generator.SetSorter(sorter);
        return [.. generator.Run().Take(Awakening.MostFedAtOnce)];
    }

    public SceneObject? LoadJueXingPrefab() => ResourceMgr.SyncLoadResource("Prefab/UI_Card_JueXing_Prefab", true, false);

    private static void OnCardUpdate(int id, Stream body)
    {
        if (Wire.Read<OneCard>(body) is { } card)
        {
            SYSCardSystem.Instance().OnRecUpdateOneCard(card);
            MessageHelper.Broadcast(MessageName.MN_JueXing_Upgrade);
        }
    }

    // Two numbers for each card: the exp that it gave, and whether that was a lucky gain.
    private static void OnCardsFed(int id, Stream body) =>
        MessageHelper.Broadcast(MessageName.MN_JueXing_EatCard, Wire.Read<GameEvent>(body)?.intparam ?? []);
}
