using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>Red dots, the guides that belong to the main screen, and windows that open by themselves once.</summary>
public partial class UIMain
{
    public bool m_bPromptMail;
    public float m_fGuideDelay;
    public Dictionary<int, int> guideIDDict = [];
    public Dictionary<FULLSCREENUI, bool> m_kAutoOpenUIActive = [];
    public Dictionary<FULLSCREENUI, bool> m_kAutoOpenUIState = [];
    public List<FULLSCREENUI> fULLSCREENUIs =
        [FULLSCREENUI.UI_HOT_Reminder, FULLSCREENUI.UI_Res_Expired_Panel, FULLSCREENUI.UI_Picture_Guide_Panel];
    public bool finalShowed;
    public bool m_bIsShowStoryGuide = true;

    private const float DotScale = 0.6f;
    private const float GuideDelay = 1.5f;
    private const int LotteryFull = 99;
    private const int ManyInSight = 10;
    private const int UsualStoryGuide = 21;

    public void updateCardFlag() =>
        Dot(m_kBtnCard, SYSCardSystem.Instance().GetAllRichCardGuid().Count > 0 && ELimitIndex.LI_CardDecompose.IsOpen(), true);

    public void CheckActivityReward() => Dot(m_kActivityBtn, SYSActivitySystem.Instance().IsAnyActivityHasReward());

    public void UpdateSchoolInfo() => Dot(m_kBtnSchool, SYSSchool.Instance().GetNoticeFlag());

    public void updataActiveTask()
    {
        bool isOpen = SYSActiveTask.Instance().IsTaskSysOpen() && LeadsSomewhere(ELimitIndex.LI_ActiveTask);
        m_kActiveTask.SetActive(isOpen);
        Dot(m_kActiveTask, isOpen && SYSActiveTask.Instance().HasAwardToGet());
    }

    public void BindFriendPrompt()
    {
        if (PlayerData.Instance().GetDataObject<FriendReqList>(DataTypeIndex.DTI_FriendReqList) is { } requests)
        {
            Dot(m_kBtnFriend, requests.kFriendReqList?.Count > 0, requests.kFriendReqList is not null);
        }
    }

    public void BindLotteryCardPrompt()
    {
        SYSInfoSystem info = SYSInfoSystem.Instance();
        Dot(m_kBtnLottery,
            info.GetFreeLotteryCount() > 0 || info.GetGodLotteryValue() > LotteryFull || info.GetGodTicketValue() > LotteryFull, true);
    }

    public void BindRunePrompt() => Dot(m_kBtnRuneSystem, SYSRuneSystem.Instance().HasNotice());

    public void BindTroopPrompt() => Dot(m_kBtnTroop, TroopPicker.HasRoomForTroop());

    public void BindDailyPlayPrompt() => Dot(m_kBtnDailyPlay,
        SysResProduce.Instance().HasNotice() || SYSKungfuSystem.Instance().HasNotice() || SYSRuneLevel.Instance().HasNotice()
        || SysDispatch.Instance().HasAskOrNotice().Contains(true));

    public void BindArenaPrompt() => Dot(m_kBtnArena, SYSArenaSystem.Instance().HasNotice());

    public void BindGuildPrompt() => Dot(m_kBtnGuild, SYSGuild.Instance().HasApplicants);

    public void BindCampaignPrompt() => Dot(m_kBtnHero, SYSLevelSystem.Instance().HasChest());

    public void BindAvatarPrompt() =>
        UIPromptManager.BindPrompt(m_kBtnHead, SYSPlayerAvatarIconSystem.Instance().HasNotice(), true, 46, 46, 0.8f);

    public void BindChatPrompt() => Dot(m_kBtnChat, !SYSChat.Instance().GetMsgState());

    public void UpdateAnn() => Dot(m_kBtnAnn, Game.Instance()?.m_bHasNewAnn == true);

    public void UpdateStore() => Dot(m_kBtnShop, SYSShopSystem.Instance().HasGroupGift() > 0);

    public void UpdateBtnConfig() => Dot(m_kConfigBtn, PlayerData.Instance().IsFXNewState());

    public void updateMailBtn()
    {
        if (Moved(ref m_nMailDirtyflag, SYSMailSystem.Instance().GetDirty()))
        {
            BindMailPrompt();
        }
    }

    public void BindMailPrompt()
    {
        bool isUnread = SYSMailSystem.Instance().GetMails().Values.Any(static mail => mail.iReadFlag == 0);
        if (isUnread != m_bPromptMail)
        {
            m_bPromptMail = isUnread;
            Dot(m_kBtnMail, isUnread);
        }
    }

    public void updateFriendBtn()
    {
        if (PlayerData.Moved(ref m_nFriendDirtyFlag, DataTypeIndex.DTI_FriendReqList))
        {
            BindFriendPrompt();
        }
    }

    public void BindExpandPrompt()
    {
        if (m_bButtonExpanded)
        {
            Dot(m_kBtnToolbarExpand, false);
        }
        else if (m_lKeepInSightBtns.Count >= ManyInSight)
        {
            Dot(m_kBtnToolbarExpand, true);
        }
    }

    public void checkGuide()
    {
        m_fGuideDelay += FrameTime.Delta;
        if (isOnGuideUI || m_fGuideDelay < GuideDelay || m_bShowGuiding || m_kFindPathState.Active
            || Game.Instance() is not { } game || game.IsLoadingScene()
            || UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_Dialog, true)
            || UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_ADVENTURE, true)
            || UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_DEFEAT_GUIDE, true))
        {
            return;
        }

        PlayerData player = PlayerData.Instance();
        GUIDE_TYPE? due =
            !player.IsGuideFinish(GUIDE_TYPE.GT_BUDUI) && m_kBtnTroop.Active && HasCommanderForSecondTroop ? GUIDE_TYPE.GT_BUDUI
            : !player.IsGuideFinish(GUIDE_TYPE.GT_WEAPON) && m_kBtnWeapon.Active
                && SYSMagicWeapon.Instance().GetMagicWeaponList().Count > 0
                && SYSBuduiSystem.Instance().Troops is not [{ magicweaponguid: > 0 }, ..] ? GUIDE_TYPE.GT_WEAPON
            : null;
        if (due is { } guide && guide != _guideAsked)
        {
            // The guide begins half a second later; until then this would lay out the bars again and again.
            _guideAsked = guide;
            ResetBtnsPosition();
            game.GetGuide().Show(guide, Owner);
        }
    }

    public void OnStroyChanged(int nCurId)
    {
        if (m_bIsShowStoryGuide && nCurId == UT_IniConfigSystem.Instance().GetIntValue("Task", "story_guide", UsualStoryGuide))
        {
            Game.Instance()?.GetGuide().Show(GUIDE_TYPE.GT_STORY, Owner);
            m_bIsShowStoryGuide = false;
        }
    }

    public void InitGuideDictionary()
    {
        if (guideSystemID.Length != guideIDList.Length)
        {
            DebugEx.LogError("guideDataError");
            return;
        }

        guideIDDict = guideSystemID.Zip(guideIDList).ToDictionary(static pair => pair.First, static pair => pair.Second);
    }

    public void CheckNewGuide()
    {
        if (!finalShowed)
        {
            return;
        }

        foreach ((int system, int guide) in guideIDDict)
        {
            if (((ELimitIndex)system).IsOpen() && !PlayerData.Instance().IsGuideFinish(guide))
            {
                UIManager.Instance().ShowUI(FULLSCREENUI.UI_Picture_Guide_Panel, 0, 0)
                    ?.Get<UIScript>()?.CallMethod("set_data", system, EPictureGuideReason.SystemHasOpened, guide);
                return;
            }
        }
    }

    public void InitAutoOpenUI()
    {
        m_kAutoOpenUIState = UIManager.Instance().m_kAutoOpenUIState;
        bool isFirst = m_kAutoOpenUIState.Count == 0;
        foreach (FULLSCREENUI window in fULLSCREENUIs)
        {
            if (isFirst)
            {
                SetAutoOpenUIState(window, false);
            }

            SetAutoOpenUIActive(window, false);
        }
    }

    public void SetAutoOpenUIActive(FULLSCREENUI eUI, bool bOpen) => m_kAutoOpenUIActive[eUI] = bOpen;

    public void SetAutoOpenUIState(FULLSCREENUI eUI, bool bState) => m_kAutoOpenUIState[eUI] = bState;

    public void FirstShowHotReminder()
    {
        if (Game.Instance() is { IsPlayerEnter: true } game && SYSSceneHelp.Instance().IsInCityScene(game.GetCurScene()))
        {
            SetAutoOpenUIActive(FULLSCREENUI.UI_HOT_Reminder, ELimitIndex.LI_Hot_Reminder.IsOpen());
            SetAutoOpenUIActive(FULLSCREENUI.UI_Res_Expired_Panel, SYSInfoSystem.Instance().HaseExpiredRes());
        }
    }

    public bool DoCheckAutoOpenUI(FULLSCREENUI eFront, FULLSCREENUI eCur, bool bFirst)
    {
        if (!bFirst && m_kAutoOpenUIActive.GetValueOrDefault(eFront)
            && (!m_kAutoOpenUIState.GetValueOrDefault(eFront) || UIManager.Instance().IsUIOpened(eFront)))
        {
            return false;
        }

        if (m_kAutoOpenUIActive.GetValueOrDefault(eCur) && !m_kAutoOpenUIState.GetValueOrDefault(eCur))
        {
            SetAutoOpenUIState(eCur, true);
            UIManager.Instance().ShowUI(eCur, 0, 0);
        }

        return true;
    }

    public void CheckAutoOpenUI()
    {
        if (finalShowed || m_bShowGuiding || isOnGuideUI || UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_Dialog, true))
        {
            return;
        }

        DoCheckAutoOpenUI(FULLSCREENUI.UI_NONE, FULLSCREENUI.UI_HOT_Reminder, true);
        DoCheckAutoOpenUI(FULLSCREENUI.UI_NONE, FULLSCREENUI.UI_Res_Expired_Panel, true);
        finalShowed = true;
    }

    public void UpdateStrengthenPointBtnFx()
    {
        if (!firstStrengthen)
        {
            _canStrengthen = Asks("GetHasRedPointToShow");
            firstStrengthen = true;
        }

        m_kFxStrengthenPoint.SetActive(_canStrengthen);
    }

    /// <summary>While nothing else has the player's attention.</summary>
    private void IntroduceButtons()
    {
        if (finalShowed && FrameTime.Now - m_fDelayGuide > NotBefore && HasTime())
        {
            UINewButton.Introduce(Owner.GetAllBelow<UINewButton>(true).Where(button => Has(button.Owner)), HasTime);
        }
    }

    /// <summary>The chat's button gives way to a strip of what was said.</summary>
    private bool Has(SceneObject button) => button.ActiveInScene
        || (button == m_kBtnChat && m_kPanelChat.OrNull()?.Owner.ActiveInScene == true);

    /// <summary>No guide, talk, question or window has the player's attention.</summary>
    private bool HasTime() => !isOnGuideUI && !m_bShowGuiding && Game.Instance() is { } game && !game.IsLoadingScene()
        && !game.GetGuide().m_bRunning && Screens.GetStackTopUIType() == FULLSCREENUI.UI_MAIN
        && UIFinger.WhyNot(m_kBtnHead) is null;

    private GUIDE_TYPE? _guideAsked;

    /// <summary>A player who took no card after his first battle has nobody yet to lead a second troop.</summary>
    private static bool HasCommanderForSecondTroop =>
        SYSBuduiSystem.Instance().GetTroopGuid(1) == SYSCardSystem.INVALID_GUID
        && SYSCardSystem.Instance().GetAllCardGuid().Count > 1;

    private static void Dot(SceneObject button, bool isOn) => UIPromptManager.BindPrompt(button, isOn, false, 0, 0, DotScale);

    /// <summary>A button that calls for attention stays in sight when the bars collapse.</summary>
    private void Dot(SceneObject button, bool isOn, bool keepsInSight)
    {
        Dot(button, isOn);
        if (keepsInSight && isOn)
        {
            AddKeepInSightBtns(button);
        }
        else if (keepsInSight)
        {
            RemoveKeepInSightBtns(button);
        }
    }

    private void BindGiftPrompt()
    {
        if (ELimitIndex.LI_GiftPackage.IsOpen())
        {
            Dot(m_kNormalGiftPackage,
                SYSGiftPackageSystem.Instance().ShouldShowMainGiftPrompt() && !SYSInfoSystem.Instance().m_bInteredGift);
        }
    }
}
