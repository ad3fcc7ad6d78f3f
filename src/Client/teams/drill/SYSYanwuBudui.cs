using Shared;
using velmorprotocol;

namespace Client;

/// <summary>
/// The troops of the drill, made of the generals and weapons that were drafted for a run of the kungfu mode.
/// Everything is named by table ids: the player owns none of it.
/// </summary>
public class SYSYanwuBudui : Singleton<SYSYanwuBudui>
{
    public YanwuBuduiInfo? m_kBuduiInfo;
    public YanwuPickedCardList m_kPickedCardList = [];

    /// <summary>Rows of CSVKungfuWeaponCard.</summary>
    public List<int> m_lWeapon = [];

    /// <summary>From which window the troops were opened, while the player is at the formation.</summary>
    public int m_nEnterBuduiUIParam { get; set; }

    /// <summary>
    /// Called whenever the mode's state arrives, with whether its plan has a commander.
    /// The answer to a save is such a state.
    /// </summary>
    public Action<bool> OnReceiveSaveBuduiInfo { get; set; } = OnReceiveSaveBuduiInfoDefault;

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    public static void OnReceiveSaveBuduiInfoDefault(bool bReceived)
    {
    }

    /// <summary>What a candidate is worth: his power, or what he adds as a follower in the slot that is being filled.</summary>
    public static float RetrieveCompareValue(YanwuCardInfo cardInfo, ESortType sortType) => sortType switch
    {
        ESortType.ST_AbiZhanli => cardInfo.ZhanliValue,
        ESortType.ST_AbiWuli or ESortType.ST_AbiZhili or ESortType.ST_AbiBingli or ESortType.ST_AbiMorale =>
            UIYanwuBudui.Instance()?.GetSuicongInfoByCsvId(cardInfo.CsvId).BonusValue ?? 0,
        _ => 0,
    };

    /// <summary>The troops as the server has them, in a copy that may be changed.</summary>
    public YanwuBuduiInfo GetBuduiInfo()
    {
        var (kungfu, plan) = (SYSKungfuSystem.Instance(), SYSKungfuSystem.Instance().GetTroopPlanData());
        return Take(
            plan?.kTroopPlan ?? [], (plan?.kPickedCards ?? []).Take(kungfu.GetMAXWarriorNum()),
            (plan?.kPickedWeapons ?? []).Take(kungfu.GetMAXWeaponNum()));
    }

    /// <summary>For working at the drill without a server: ten generals and three weapons, with one troop made.</summary>
    public YanwuBuduiInfo GetLocalBuduiInfo()
    {
        var made = new SimpleTroop
        {
            iChief = 102,
            iForward = 105,
            iMaid = 101,
            iWeapon = 1,
            iTrainingInfo = GetTrainingGeneralTechId(102),
        };
        return Take([made, new(), new(), new(), new()], Enumerable.Range(101, 10), [1, 2, 3]);
    }

    public List<int> GetAllWujiangCsvIds() => m_kPickedCardList.ConvertAll(static card => card.CsvId);

    public List<int> GetAllIdleWujiangCsvIds(YanwuBuduiInfo buduiInfo, bool onlyFemale) =>
        Idle(buduiInfo, onlyFemale).ConvertAll(static card => card.CsvId);

    /// <summary>The candidates for a place, the best first.</summary>
    /// <param name="bZhujiang">For a commander, who may double no other; a follower may double nobody in his own troop.</param>
    /// <param name="nIndex">The follower's troop.</param>
    public List<int> GetAllIdleWujiangSortedCsvIds(
        YanwuBuduiInfo buduiInfo, ESortType sortType, bool bZhujiang, bool onlyFemale, int nIndex)
    {
        IEnumerable<int> beside = bZhujiang ? buduiInfo.Select(static troop => troop.ZhuJiangCsvId)
            : buduiInfo.ElementAtOrDefault(nIndex) is { } own ? [own.ZhuJiangCsvId,
                .. own.SuicongList.Select(static follower => follower.CsvId)]
            : [];
        List<CSVCard.Item?> persons = [.. beside.Select(CSVCard.Instance().GetItem)];
        return
        [
            .. Idle(buduiInfo, onlyFemale)
                .Where(card => !persons.Exists(person => Cards.IsSameTroop(CSVCard.Instance().GetItem(card.CsvId), person)))
                .Select(card => new SortInfo(card.CsvId, RetrieveCompareValue(card, sortType)))
                .OrderByDescending(static card => card.CompareValue).Select(static card => card.CsvId),
        ];
    }

    public List<int> GetAllIdleWeaponCsvIds(YanwuBuduiInfo buduiInfo) =>
        m_lWeapon.FindAll(weapon => !buduiInfo.Exists(troop => troop.WeaponCsvId == weapon));

    public YanwuCardInfo? FindCardInfoByGuid(int guid) => m_kPickedCardList.Find(card => card.CsvId == guid);

    /// <summary>The troop as it is being changed, while its window is open.</summary>
    public YanwuTroopInfo? FindTroopInfoByCommanderCsvId(int commanderCsvId) => UIYanwuBudui.Instance() is { } window
        ? window.GetYanwuTroopInfoByCommanderCsvId(commanderCsvId)
        : m_kBuduiInfo?.FindLast(troop => troop.ZhuJiangCsvId == commanderCsvId);

    /// <summary>The first level of the general's arm; 0 for a general or an arm that isn't known.</summary>
    public int GetTrainingGeneralTechId(int csvId) =>
        CSVCard.Instance().GetItem(csvId) is { } row ? CSVSoldireTech.Instance().Untrained(row.nMiliType)?.id ?? 0 : 0;

    public int GetCurTrainingAdvTechId(int zhujiang)
    {
        if (m_kBuduiInfo is null)
        {
            GetBuduiInfo();
        }

        return m_kBuduiInfo!.FindLast(troop => troop.ZhuJiangCsvId == zhujiang)?.TrainingInfo ?? 0;
    }

    /// <summary>The server answers with the mode's state: see <see cref="OnReceiveSaveBuduiInfo"/>.</summary>
    public void RequestSaveBuduiInfo(YanwuBuduiInfo buduiInfo) =>
        Send(new CSSetSimpleTroop { kSimpleTroops = buduiInfo.ConvertAll(Simple) }, ProtocolType.CS_SIMPLE_TROOPS);

    /// <summary>The server has the same troops. It may leave out those without a commander.</summary>
    public bool IsKept(YanwuBuduiInfo buduiInfo) =>
        Members(SYSKungfuSystem.Instance().GetTroopPlanData()?.kTroopPlan ?? []).SequenceEqual(Members(buduiInfo.Select(Simple)));

    private static IEnumerable<(int, int, int, int, int, int)> Members(IEnumerable<SimpleTroop> troops) =>
        from troop in troops
        where troop.iChief != 0
        select (troop.iChief, troop.iForward, troop.iCounsellor, troop.iAssistant, troop.iMaid, troop.iWeapon);

    private static SimpleTroop Simple(YanwuTroopInfo troop) => new()
    {
        iChief = troop.ZhuJiangCsvId,
        iForward = troop.SuicongList[0].CsvId,
        iCounsellor = troop.SuicongList[1].CsvId,
        iAssistant = troop.SuicongList[2].CsvId,
        iMaid = troop.SuicongList[3].CsvId,
        iWeapon = troop.WeaponCsvId,
        iTrainingInfo = troop.TrainingInfo,
    };

    private static YanwuTroopInfo Full(SimpleTroop troop) => new(
        troop.iChief,
        [
            new(troop.iForward, troop.iChief, ETroopRoles.TR_Forward),
            new(troop.iCounsellor, troop.iChief, ETroopRoles.TR_Counsellor),
            new(troop.iAssistant, troop.iChief, ETroopRoles.TR_Assistant), new(troop.iMaid, troop.iChief, ETroopRoles.TR_Maid),
        ],
        troop.iWeapon, troop.iTrainingInfo);

    private static YanwuCardInfo? Lent(int id) => Cards.KungfuCard(id) is { } card
        ? new(id, Of(card, ECardAbility.CA_Wuli), Of(card, ECardAbility.CA_Zhili), Of(card, ECardAbility.CA_Bingli),
            card.GetLevel(), card.Militype())
        : null;

    private static int Of(Card card, ECardAbility ability) =>
        Cards.Ability(SYSCardSystem.INVALID_GUID, card, ability, SYSCardSystem.ExceptTroopAbilityBonusType);

    private YanwuBuduiInfo Take(IEnumerable<SimpleTroop> troops, IEnumerable<int> cards, IEnumerable<int> weapons)
    {
        m_kBuduiInfo = [.. troops.Select(Full)];
        m_kPickedCardList = [.. cards.Select(Lent).OfType<YanwuCardInfo>()];
        m_lWeapon = [.. weapons];
        return m_kBuduiInfo.Clone();
    }

    private List<YanwuCardInfo> Idle(YanwuBuduiInfo troops, bool onlyFemale) =>
        m_kPickedCardList.FindAll(card => (card.IsFemale || !onlyFemale) && !troops.Exists(troop => troop.Employs(card.CsvId)));

    public readonly record struct SortInfo(int CsvId, float CompareValue);
}
