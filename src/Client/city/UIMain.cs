using System.Collections;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>
/// The main screen over the city, from which the player reaches everything.
/// It keeps no state of the server: it watches change counters and redraws.
/// </summary>
public partial class UIMain : UIScriptBase
{
    public delegate void SetMainUIActive(bool bActive);

    public static SetMainUIActive? setMainUIActive;
    public static bool firstStrengthen;

    /// <summary>What that first check found, kept until the player has looked: each battle makes this screen again.</summary>
    private static bool _canStrengthen;
    public static bool isOnGuideUI;

    private const int WidestUsual = 1136;
    private const float UsualShape = 1.775f;

    /// <summary>A guide points at the buttons, so these mustn't lead away.</summary>
    public bool m_bShowGuiding =>
        Game.Instance()?.GetGuide().GetUIGuildType() is (int)GUIDE_TYPE.GT_BUDUI or (int)GUIDE_TYPE.GT_WEAPON;

    private static bool IsHiddenForReview => UT_IniConfigSystem.Instance().GetIntValue("Audit", "HideFlag", 0) != 0;

    public static bool IsOnGuideUI() => isOnGuideUI;

    public static void FireSetMainUIActive(bool bActive) => setMainUIActive?.Invoke(bActive);

    public static bool IsDefaultScreen() => View.Width <= WidestUsual || (float)View.Width / View.Height <= UsualShape;

    public void setActive(bool bActive) => Owner.SetActive(bActive);

    public void HideAudit() => Show(m_kBtnAnn, !IsHiddenForReview);

    protected override void OnCreated()
    {
        m_fBtnAlign = IsDefaultScreen() ? -75 : -90;
        this.Listen<int>(MessageName.MN_TaskLevelOpen, OnLimitMenuOpend);
        if (!PlayerData.Instance().IsGuideFinish(GUIDE_TYPE.GT_STORY))
        {
            this.Listen<int>(MessageName.MN_StoryIDChanged, OnStroyChanged);
        }

        SetMenuBtnsTex();
        InitBtnsBeMerged();
        InitBtnPosition();
        InitMenuBtns();

        // The guide for the troops teaches what the very first victory opens.
        // Whoever closes it and fills the second troop by himself never finishes it.
        if (PlayerData.Instance().IsGuideFinish(GUIDE_TYPE.GT_BUDUI)
            || SYSBuduiSystem.Instance().GetTroopGuid(1) != SYSCardSystem.INVALID_GUID)
        {
            SYSInfoSystem.Instance().NewSystems.ForEach(OnLimitMenuOpend);
        }

        setMainUIActive = setActive;
        m_lKeepInSightBtns =
        [
            m_kBtnChat, m_kBtnMail, m_kBtnFriend, m_kBtnGuild, m_kBtnLimit,
            m_kBtnDailyPlay, m_kBtnArena, m_kBtnHero, m_kActiveTask,
        ];
        m_lFirstAlignBtns =
            [m_kBtnAnn, m_kRankBtn, m_kBattleRecordCenter, m_kNormalGiftPackage, m_kActivityBtn, m_kOpenServerRushBtn];
        m_lSecondAlignBtns =
        [
            m_kBtnHotReminder, m_kBtnSixthAnniversary, m_kBtnHoliday, m_kBtnNewPlayer, m_kBtnNewServer, m_kBtnReturn,
            m_kBtnReCall, m_kBtnCustom, m_kBtnGlobalBoss, m_kBtnOperationAct, m_kBtnMainActCustom, m_kBtnGiftBag, m_kBtnService,
            m_kBtnUnlimitedResources, m_kBtnMonopoly,
        ];
        m_kBtnTeamTime.SetActive(false);
        HideAudit();
        SetTeamBattleTime();
        CheckGuildWarState();
        InitTopArenaData();
        bool isDeveloper = SYSServerSystem.Instance().BeConnectLan;
        m_kBtnTest.SetActive(false);
        if (isDeveloper)
        {
            UIEventListener.Get(m_kBtnTest).onClick += OnTest;
        }

        m_fDelayGuide = FrameTime.Now;
        InitNPCOpenStatus();
        SYSChat.Instance().CreateWelcomeMsg();
        InitAutoOpenUI();
        InitGuideDictionary();
        InitPlayerCustomActivity();
        if (UIEffects.Add(m_kFxStrengthenPoint, "Fx/UI/Rune/FX_dianjitishi", UIEffects.InFront) is { } hint)
        {
            hint.Transform.LocalScale = new System.Numerics.Vector3(90, 90, 1);
        }

        m_kBtnShowID.SetActive(isDeveloper);
        m_kShowChose.SetActive(UIManager.Instance().isShowItemID);
        InitMarkData();
    }

    protected override void OnFirstFrame()
    {
        UIListen();
        ShowBaseBtns();
        ResetBtnsPosition();
        m_kPlayerName.text = "";
        ShowPlayerAvatarIcon();
        m_kBtnShop.SetActive(false);
        m_kFindPathState.SetActive(false);
        if (UIManager.Instance().GetChatMiniPanel(Owner) is { } chat)
        {
            UIManager.Instance().SetDepth(chat, 2);
            m_kPanelChat = chat.Get<UIMainChatPanel>();

            // It takes the place of the lower bar.
            chat.SetActive(!m_bButtonExpanded);
        }

        RunRoutine(HideBar());
        if (RenderUtility.LoadUITextureColored(m_kTexFindPath, "UI/_Word/Walk00", true))
        {
            m_kTexFindPath.TakeOwnSize();
        }

        if (SYSRankingSystem.Instance().GetStartTime() == 0)
        {
            SYSRankingSystem.Instance().SetLoginStartTime(UT_TimeSystem.Instance().GetServerTime());
        }

        ShowGlobalBossBtn();
        MessageHelper.AddListener(MessageName.MN_ChangeBroadcastSceneType, ChangeBroadcastToCommon);
        FirstShowHotReminder();
        UpdateStrengthenPointBtnFx();
        SYSOpenServerRewardSystem.Instance().RequestOpenServerRewards();
        RunRoutine(RequestOpenServerRewardDataDelayed());
        updateOpenServerRush();
    }

    protected override void OnSwitchedOn()
    {
        SetTeamBattleTime();
        CheckGuildWarState();
        updateCardFlag();
        CheckActivityReward();
        ChangeBroadcastToCommon();
        SYSSMarket.Instance().ReqNewSmaketInfo();
        UpdateSchoolInfo();
        ShowGlobalBossBtn();
        updataActiveTask();
        SYSAnniversary.Instance().ReqAnniversaryCheckState();
        CheckNewGuide();
        MessageHelper.AddListener<int>(MessageName.MN_OpenServerRewardData, OnOpenServerRewardDataMain);
    }

    protected override void OnSwitchedOff()
    {
        MessageHelper.RemoveListener(MessageName.MN_ChangeBroadcastSceneType, ChangeBroadcastToCommon);
        MessageHelper.RemoveListener<int>(MessageName.MN_OpenServerRewardData, OnOpenServerRewardDataMain);
    }

    protected override void OnDestroyed()
    {
        isOnGuideUI = false;
        setMainUIActive = null;
        SYSInfoSystem.Instance().NewSystems.Clear();

        // One that another window has covered all the time never laid out its bars.
        if (m_lDownBtns.Count > 0)
        {
            SYSInfoSystem.Instance().m_bToolBarState = m_bButtonExpanded;
        }
    }

    public void OnOpenServerRewardDataMain(int nType) => updateOpenServerRush();

    public void ChangeBroadcastToCommon() =>
        UIBroadcastBackstage.BroadcastDataSingleton.OnChangeBroadcastType(SYSBroadcastSystem.EBroadcastSceneType.Common);

    public void InitTopArenaData()
    {
        if (SYSTopArenaSystem.Instance().GetRankingListData_Last() is null)
        {
            SYSTopArenaSystem.Instance().ReqRankingListData_Last();
        }

        SYSTopArenaSystem.Instance().ReqInfo();
    }

    public void InitMarkData()
    {
        foreach (CSVSMarket.Item market in CSVSMarket.Instance().m_kItems.Values)
        {
            if (market.activityID == 0 || SYSActivitySystem.Instance().IsActivtiyOpen(market.activityID))
            {
                SYSSMarket.Instance().QuerySMarket(market.id);
            }
        }
    }

    private IEnumerator RequestOpenServerRewardDataDelayed()
    {
        yield return new WaitSeconds(3);
        SYSOpenServerRewardSystem.Instance().RequestOpenServerRewards();
    }
}
