using System.Globalization;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The four followers of one commander, with what each adds.</summary>
public class UIBuduiSuicong : Component
{
    public const int RETINUE_COUNT = 4;

    private const int CandidatesLookedAt = 21;
    private const int Male = 1;
    private const int OrdinaryCard = 0;

    [Layout] public SceneObject[] m_kAddCardBtn = [];

    /// <summary>A plus on an open slot, a lock on a closed one.</summary>
    [Layout] public UISprite[] m_sprAddCard = [];
    [Layout] public SceneObject[] m_kChangeRetinue = [];
    [Layout] public UILabel[] m_kCoopDesc = [];
    [Layout] public SceneObject[] m_kCoopIcon = [];

    // By slot: the best candidate of the picker that was last opened for it.
    private readonly int[] _bestOffered = new int[RETINUE_COUNT];
    private UIPortraitByGuid[] m_kRetinuePortrait = [];
    private int m_nCommanderGuid;

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    public static ETroopRoles IndexToRole(int slot) => TroopRoles.Followers.ElementAtOrDefault(slot);

    /// <summary>The ability that a role raises.</summary>
    public static ECardAbility GetCardType(ETroopRoles role) => role switch
    {
        ETroopRoles.TR_Forward => ECardAbility.CA_Wuli,
        ETroopRoles.TR_Counsellor => ECardAbility.CA_Zhili,
        ETroopRoles.TR_Assistant => ECardAbility.CA_Bingli,
        ETroopRoles.TR_Maid => ECardAbility.CA_Morale,
        _ => ECardAbility.CA_None,
    };

    public static int CommanderGuidToIndex(int guid) => Army.Troops.FindIndex(troop => troop.commandercardguid == guid);

    /// <summary>What a card would add in a role, cooperation included.</summary>
    public static double GetCardValue(ETroopRoles role, int commander, int guid) =>
        OwnShare(role, guid) + CooperationShare(role, commander, guid);

    /// <summary>The candidates for a role, the best first; null for a card that commands no troop.</summary>
    public static CardListGenerator? GetFliter(int guid, ETroopRoles eRole)
    {
        if (TroopOf(guid) is not { } troop)
        {
            return null;
        }

        var beside = TroopRoles.All.Where(role => role != eRole).Select(troop.CardIn).ToList();
        var sameCards = new CardIdFilter(CardIdFilter.ID_FILTER_TYPE.FT_ELIMINATE);
        beside.Select(Cards.FindOneCard).OfType<Card>().ToList().ForEach(card => sameCards.AddId(card.GetCsvId()));
        var ordinary = new CardCommonFilter(CardCommonFilter.COMMON_FILTER_TYPE.CFT_KEEP);
        ordinary.AddCommon(OrdinaryCard);
        var candidates = TroopPicker.Cards(
            [sameCards, TroopPicker.NotThePersons(beside), ordinary, TroopPicker.Available()],
            new CardAbilityComparer(GetCardType(eRole), CardAbilityComparer.ABILITY_SORT_TYPE.ZST_BIG_IN_FRONT, guid));
        if (eRole == ETroopRoles.TR_Maid)
        {
            var men = new CardGenderFilter();
            men.SetGender(Male);
            candidates.AddFilterToController(men);
        }

        return candidates;
    }

    /// <summary>How many of a troop's open places are empty.</summary>
    public static int FollowersWanted(SCDataTroops.OneTroop troop) =>
        TroopRoles.Followers.Count(role => troop.CardIn(role) == 0 && Army.GetOpen(troop.commandercardguid, role));

    public void SetGuid(int nCommanderGuid)
    {
        if (Cards.FindOneCard(nCommanderGuid) is null)
        {
            return;
        }

        if (nCommanderGuid != m_nCommanderGuid)
        {
            Array.Clear(_bestOffered);
        }

        m_nCommanderGuid = nCommanderGuid;
        refreshUI();
    }

    /// <summary>
    /// Fills a commander's open places with the best cards that this pass hasn't given out.
    /// The attendant is hardest to find and comes first.
    /// </summary>
    public bool OneKeyChangeRetinue(int guid, List<int> alreadyList)
    {
        var before = alreadyList.Count;
        foreach (var role in TroopRoles.Followers.OrderBy(role => role != ETroopRoles.TR_Maid))
        {
            if (TroopOf(guid)?.CardIn(role) == 0 && Army.GetOpen(guid, role)
                && GetFliter(guid, role)!.Run().Take(CandidatesLookedAt).Except(alreadyList).FirstOrDefault()
                    is not 0 and var best)
            {
                Army.SaveAndSend_TroopsRoleChanged(CommanderGuidToIndex(guid), role, best);
                alreadyList.Add(best);
            }
        }

        return alreadyList.Count > before;
    }

    protected override void OnCreated()
    {
        m_kRetinuePortrait = Array.ConvertAll(m_kAddCardBtn, UICardFactory.OwnPortraitIn);
        foreach (var slot in Enumerable.Range(0, RETINUE_COUNT))
        {
            UIEventListener.Get(m_kAddCardBtn[slot]).onClick += _ => showCardSelectUI(slot);
            UIEventListener.Get(m_kChangeRetinue[slot]).onClick += _ => OnUpgradeCard(slot);
        }
    }

    protected override void OnFirstFrame()
    {
        this.Watch(() => (Army.GetDirty(), Cards.GetDirtyFlag()), refreshUI);

        // The portraits' effects would shine through the picker.
        this.Watch(UIManager.Instance().IsCardSelectUIOpen,
            () => Array.ForEach(m_kRetinuePortrait,
                portrait => portrait.SetFxManager(!UIManager.Instance().IsCardSelectUIOpen())));
    }

    private static SCDataTroops.OneTroop? TroopOf(int commander) =>
        commander == 0 ? null : Army.Troops.ElementAtOrDefault(CommanderGuidToIndex(commander));

    private static double OwnShare(ETroopRoles role, int guid) =>
        role == ETroopRoles.TR_Maid
            ? Cards.FindOneCard(guid)?.BattleMoraleBonus() ?? 0
            : Cards.GetRetinueBonusByGuid(guid, GetCardType(role));

    private static double CooperationShare(ETroopRoles role, int commander, int guid) =>
        role == ETroopRoles.TR_Maid
            ? OwnShare(role, guid) * Cards.CoopBonusPercent(commander, guid)
            : Cards.GetCoopBonusByGuid(commander, guid, GetCardType(role));

    private void refreshUI()
    {
        if (TroopOf(m_nCommanderGuid) is not { } troop || Cards.FindOneCard(m_nCommanderGuid) is not { } commander)
        {
            return;
        }

        foreach (var (slot, role) in TroopRoles.Followers.Index())
        {
            var (guid, open) = (troop.CardIn(role), Army.GetOpen(m_nCommanderGuid, role));
            var follower = Cards.FindOneCard(guid);
            var betterOffered = _bestOffered[slot] != 0
                && GetCardValue(role, m_nCommanderGuid, guid) < GetCardValue(role, m_nCommanderGuid, _bestOffered[slot]);
            UIPromptManager.BindPromptForButton(m_kAddCardBtn[slot], open && (guid == 0 || betterOffered), false);
            m_sprAddCard[slot].Owner.SetActive(guid == 0);
            m_sprAddCard[slot].Sprite = open ? "add" : "none";
            m_kChangeRetinue[slot].SetActive(guid != 0);
            m_kRetinuePortrait[slot].Owner.SetActive(guid != 0);
            m_kRetinuePortrait[slot].SetGuid(guid);
            m_kCoopIcon[slot].SetActive(
                follower is not null && commander.GetCoopInfo()?.Exists(entry => entry.nCoopID == follower.TroopID()) == true);
            m_kCoopDesc[slot].text =
                UTF8String.GetFolloerDescText(
                    guid != 0, role, follower?.Name() ?? "", OwnShare(role, guid).ToString(CultureInfo.InvariantCulture), open)
                + (m_kCoopIcon[slot].Active ? Cooperation(role, guid) : "")
                + (SYSServerSystem.Instance().BeConnectLan ? $" Guid:{guid}" : "");
        }
    }

    private string Cooperation(ETroopRoles role, int guid) => string.Create(
        CultureInfo.InvariantCulture,
        $"\n[ff3c00]{Cards.CoopName(m_nCommanderGuid, guid)}[-]  {ConstString.Lan("Additional")}{ConstString.Lan("Colon")}[ffdb00]{CooperationShare(role, m_nCommanderGuid, guid):0.##}[-]");

    private void showCardSelectUI(int slot)
    {
        var (role, commander) = (IndexToRole(slot), m_nCommanderGuid);
        if (!Army.GetOpen(commander, role))
        {
            SYSInfoSystem.ToastKey($"TroopRoleLimit{slot + 1}");
        }
        else if (GetFliter(commander, role) is { } candidates)
        {
            var purpose = new UICardSelect.UICardData { commonderid = commander, eType = GetCardType(role) };
            var picker = TroopPicker.Open(
                candidates, purpose, guid => Army.SaveAndSend_TroopsRoleChanged(CommanderGuidToIndex(commander), role, guid),
                ConstString.Lan("UI_Budui_SuicongDesc"));
            _bestOffered[slot] = picker?.GetCardList().Find(guid => guid != 0) ?? 0;
        }
    }

    private void OnUpgradeCard(int slot)
    {
        if (TroopOf(m_nCommanderGuid)?.CardIn(IndexToRole(slot)) is > 0 and var follower)
        {
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_Card_Operation, 0, 0)?.Get<UICardOperation>()?.SetData([follower], false);
        }
    }
}
