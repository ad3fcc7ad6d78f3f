using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Shared.ECCOfficerTagType;
using static Client.MessageName;

namespace Client;

// The menu, the officers' marks, and what the screen listens to.
public partial class UICupCountry
{
    public void OnZhujun(SceneObject go)
    {
        if (WarUI.StopsRefillsFirst())
        {
            return;
        }

        if (War.getMyselfInfo() is { bingli: not 0 })
        {
            m_kPanelZhujun.SetData();
        }
        else
        {
            WarUI.Notice("UI_GuildFlag_Text33");
        }
    }

    public void OnShowRecord(SceneObject go)
    {
        Wire.Send(new GameEvent { eventtype = (int)ProtocolType.CC_QUERY_PLAYBACK }, ProtocolType.CC_QUERY_PLAYBACK);
        m_kRecordPanel.OrNull()?.Owner.SetActive(true);
    }

    private void BindButtons()
    {
        void Bind(SceneObject button, TouchListener.VoidDelegate act) => UIEventListener.Get(button).onClick = act;
        Bind(m_kCloseBtn, OnCloseCC);
        m_kCloseBtn.Get<UIBackKey>()?.ClosesFirst = CloseOpenPlace;
        Bind(m_kBtnTop, static _ => Windows.ShowUI(FULLSCREENUI.UI_CupCountry_Rank, 0, 0));
        Bind(m_kBtnRecord, OnShowRecord);
        Bind(m_kBtnFocusEvent, static _ => Windows.ShowUI(FULLSCREENUI.UI_CupCountry_InternalAffairs, 0, 0));
        Bind(m_kBtnKingWill, static _ => Windows.ShowUI(FULLSCREENUI.UI_CupCountry_KingWill, 0, 0));
        Bind(m_kBtnJoinShanZei, static _ => Windows.ShowUI(FULLSCREENUI.UI_CupCountry_JoinShanZei, 0, 0));
        Bind(m_kObjWaitingTime, _ => ShowOwnTeam());
        Bind(m_kFocusEventTimePanel, OnShowFocusEvent);
        Bind(m_kHelp, _ => m_kHelpPanel.SetActive(true));
        Bind(m_kHelpClose, _ => m_kHelpPanel.SetActive(false));
        Bind(m_kBtnZhujun, OnZhujun);
        Bind(m_kBtnProtect.Owner, _ => m_kTipPanel.SetActive(true));
        Bind(m_kBtnCloseProTip, _ => m_kTipPanel.SetActive(false));
        Bind(m_kBtnAttackTag, _ => BeginTag(ECCTT_ATTACK));
        Bind(m_kBtnWithdrawAttackTag, _ => BeginTag(ECCTT_WITHDRAWATTACK));
        Bind(m_kBtnDefendTag, _ => BeginTag(ECCTT_DEFEND));
        Bind(m_kBtnWithdrawDefendTag, _ => BeginTag(ECCTT_WITHDRAWDEFEND));
        UIEventListener.Get(m_kBtnShowResourceTip).onPress = OnPressGDP;
        UIEventListener.Get(m_kBtnBuff1).onPress = OnClickBuff1;
        UIEventListener.Get(m_kBtnBuff2).onPress = OnClickBuff2;
        UIEventListener.Get(m_kBtnBuff3).onPress = OnClickBuff3;
        UIEventListener.Get(m_kBtnBuff4).onPress = OnClickBuff4;
    }

    private void SetIcons()
    {
        foreach (var (button, picture) in new[]
        {
            (m_kBtnRecord, "zhanbao"), (m_kBtnFocusEvent, "GuoZhanShiJian"), (m_kBtnTop, "KaKaoPaiHang"),
            (m_kBtnZhujun, "ZhuJun"), (m_kBtnKingWill, "JunZhu"), (m_kBtnJoinShanZei, "ShanZei"),
        })
        {
            if (MotorTools.FindChild(button, "Icon")?.Get<UIPicture>() is { } icon)
            {
                WarUI.Show(icon, "UI/Main/" + picture);
            }
        }
    }

    private void ListenToWar()
    {
        this.Listen(MN_CC_ShowGuildFlags, ShowFlags);
        this.Listen<CCCity>(MN_CC_UpdateCity, RefreshCityItem);
        this.Listen(MN_CC_UpdateSelfInfo, UpdateSelfInfo);
        this.Listen<CCMoveTeam>(MN_CC_FightTeamInit, addInMoveTeamDict);
        this.Listen<CCMoveTeam>(MN_CC_FightTeamInit, OnInitTeammateInfo);
        this.Listen<CCMoveTeam>(MN_CC_FightTeamNew, addInMoveTeamDict);
        this.Listen(MN_CC_OnDragCloseCityInfo, OnDragCloseCityInfo);
        this.Listen<float>(MN_CC_HideAllCityPanel, OnHideAllCityPanle);
        this.Listen<CCDisbandTeam>(MN_CC_DisbandTeam, OnAttacked);

        // A player who comes back to a team that he has left is shown its list again.
        this.Listen<int, int, int>(MN_CC_KICKMEMBER, (_, player, _) =>
            m_kMoveTeamInfo = player == War.getMyselfPlayerID() ? null : m_kMoveTeamInfo);
        this.Listen<List<int>>(MN_CC_CityFactionChangeWarning, OnWarningInfo);
        this.Listen<int[]>(MN_CC_GoToSelfFactionCity, OnControlGoToSelfCity);
        this.Listen<int[]?>(MN_CC_RobberRewards, OnShowRobberRewardsUI);
        this.Listen<int>(MN_CC_CREATEQIXIE, OnShowCreateQixieFX);
        this.Listen<List<int>>(MN_CC_SYNCFOCUSEVENT, OnSyncFocusEvent);
        this.Listen<CCGoSelfCityModel>(MN_CC_OtherPlayerMove, OnControlOthersGoToSelfCity);
        this.Listen<bool>(MN_CC_FOCUSEVENTCANRECEIVE, focusEventCanRecieve);
        this.Listen<string>(MN_CC_YOURFACTIONDEAD, onMyNationDeadInfo);
        this.Listen<string>(MN_CC_OTHERFACTIONDEAD, onOtherNationDeadInfo);
        this.Listen(MN_CC_AutoBingli_Change, _updateAutoZhuJun);
        this.Listen<CCRaoxiInfo>(MN_CC_GetNewHarassingTeam, AddHarassingTeam);
        this.Listen<List<int>>(MN_CC_ShowHarassingEvent, OnShowHarassingEvent);
        this.Listen<bool>(MN_CC_CupCountryHideUI, isShown => m_kObjMain.SetActive(isShown));
        this.Listen(MN_CC_OnDragCloseRobberInfo, OnDragCloseRobberInfo);
        this.Listen(MN_CC_SYNC_FACTION_INFO, UpdateFactionInfo);
        this.Listen<ECCOfficerTagType>(MN_CC_OfficerTagType, OnChangeTagType);
    }

    private void OnChangeTagType(ECCOfficerTagType type)
    {
        m_eCCTagType = type;
        m_kMainRoot.SetActive(type == ECCTT_NONE);
    }

    private static void SetTagType(ECCOfficerTagType type) => MessageHelper.Broadcast(MN_CC_OfficerTagType, type);

    // Marks cities until one is tapped or the close button is pressed.
    private void BeginTag(ECCOfficerTagType type)
    {
        if (War.GetCountryInfo() is not { } country)
        {
            DebugEx.Log("kCCFactionInfo == null");
            return;
        }

        var most = kCSVCupCountryConfItem?.nOfficerTagCountMax ?? 0;
        var (tags, hint, refusal) = type switch
        {
            ECCTT_ATTACK => (country.tagAttackCitys, "UI_CupCountry_Notice120", "UI_CupCountry_Notice102"),
            ECCTT_WITHDRAWATTACK => (country.tagAttackCitys, "UI_CupCountry_Notice121", "UI_CupCountry_Notice103"),
            ECCTT_DEFEND => (country.tagDefenceCitys, "UI_CupCountry_Notice122", "UI_CupCountry_Notice104"),
            _ => (country.tagDefenceCitys, "UI_CupCountry_Notice123", "UI_CupCountry_Notice105"),
        };
        var isPossible = type is ECCTT_ATTACK or ECCTT_DEFEND ? (tags?.Count ?? 0) < most : tags is { Count: > 0 };
        if (isPossible)
        {
            SetTagType(type);
            War.SendCountryInfoQuery();
            WarUI.Notice(hint);
        }
        else
        {
            WarUI.Notice(refusal, most);
        }
    }

    private void UpdateFactionInfo()
    {
        if (War.getMyselfInfo() is null || War.GetCountryInfo() is not { } country)
        {
            DebugEx.Log(War.getMyselfInfo() is null ? "m_MyInfo == null" : "kCCFactionInfo == null");
            return;
        }

        var me = War.getMyselfPlayerID();
        m_kOfficerBtnRoot.SetActive(War.GetMyFactionState() == ECCMyFactionState.E_CC_MFS_NORMAL
            && (me == country.king?.playerID || me == country.commander?.playerID));
    }

    private void UpdateSelfInfo()
    {
        var (before, now) = (m_myInfo, War.getMyselfInfo());
        m_myInfo = now;
        if (now is null || before is not { isJoinedShanzei: false })
        {
            return;
        }

        var state = War.GetMyFactionState();
        if (before.joinShanzeiCity > 0 && state == ECCMyFactionState.E_CC_MFS_DEAD)
        {
            showNationDeadPrefab(ConstString.Lan("UI_CupCountry_Notice124"), 0);
        }
        else if (before.joinShanzeiCity > 0 && state == ECCMyFactionState.E_CC_MFS_BESZ)
        {
            m_kBtnJoinShanZei.SetActive(false);
            Play(m_kMyInfoPanel, "guozhan_ShowAll_myInfo");
        }
        else if (before.joinShanzeiCity == 0 && state == ECCMyFactionState.E_CC_MFS_JOINSZ)
        {
            // The panel of engines, troops and supplies was hidden when his country fell; he needs it here.
            Play(m_kMyInfoPanel, "guozhan_ShowAll_myInfo");
            WarUI.Notice("UI_CupCountry_Notice65", War.GetCityName(now.joinShanzeiCity));
            War.cameraMoveToMyCity();
        }
    }
}
