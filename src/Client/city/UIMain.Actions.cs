using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>Where the buttons of the main screen lead.</summary>
public partial class UIMain
{
    public float m_fBtnChatMove = 1.3f;

    private static UIManager Screens => UIManager.Instance();

    public void OnSmriti(SceneObject? go, bool bPress) => Open(bPress, FULLSCREENUI.UI_CARD_SMRITI);
    public void OnConfig(SceneObject? go, bool bPress) => Open(bPress, FULLSCREENUI.UI_CONFIG);
    public void OnLimit(SceneObject? go, bool bPress) => Open(bPress, FULLSCREENUI.UI_System_Limit_Open);
    public void OnBtnTroopClick(SceneObject? go, bool bPress) => Open(bPress, FULLSCREENUI.UI_BUDUI);
    public void OnBtnTechClick(SceneObject? go, bool bPress) => Open(bPress, FULLSCREENUI.UI_TECH);
    public void OnCardBtnClick(SceneObject? go, bool bPress) => Open(bPress, FULLSCREENUI.UI_CARD_BROWSE);
    public void OnBtnAdvStar(SceneObject? go, bool bPress) => Open(bPress, FULLSCREENUI.UI_FiveStarView);
    public void OnBtnFactory(SceneObject? go, bool bPress) => Open(bPress, FULLSCREENUI.UI_EquipmentUpgrade);
    public void OnBtnRuneSystem(SceneObject? go, bool bPress) => Open(bPress, FULLSCREENUI.UI_Rune_System);
    public void OnBtnSchool(SceneObject? go, bool bPress) => Open(bPress, FULLSCREENUI.UI_School);
    public void OnBtnMailClick(SceneObject? go, bool bPress) =>
        Open(bPress, FULLSCREENUI.UI_MAIL, 0, EBtnClickCount.EBCC_MailBtnCount);
    public void OnBtnRemotePlayersClick(SceneObject? go, bool bPress) => Open(bPress, FULLSCREENUI.UI_PLAYER_RESOURCE);
    public void OnClickShop(SceneObject? go, bool bPress) =>
        Open(bPress, FULLSCREENUI.UI_SHOP, (int)EStoreType.EST_CashGiftBag);
    public void OnBtnHotReminderClick(SceneObject? go, bool bPress) => Open(bPress, FULLSCREENUI.UI_HOT_Reminder);
    public void OnBtnBattleRecordCenterClick(SceneObject? go, bool bPress) => Open(bPress, FULLSCREENUI.UI_BattleRecord_Center);
    public void OnBtnRankClick(SceneObject? go, bool bPress) => Open(bPress, FULLSCREENUI.UI_Ranking);
    public void OnBtnOpenServerRushClick(SceneObject? go, bool bPress) => Open(bPress, FULLSCREENUI.UI_OpenServerRush_Panel);
    public void OnBtnKakaoRank(SceneObject? go, bool bPress) => Open(bPress, FULLSCREENUI.UI_KakaoRank);
    public void OnShowPlayerReturn(SceneObject? go, bool bPress) => Open(bPress, FULLSCREENUI.UI_Player_Return_Panel, 1);
    public void OnShowPlayerReCall(SceneObject? go, bool bPress) => Open(bPress, FULLSCREENUI.UI_Player_Return_Panel, 2);
    public void OnBtnClickResProduce(SceneObject? go, bool bPress) =>
        Open(bPress, FULLSCREENUI.UI_RES_PRODUCE, 0, EBtnClickCount.EBCC_ResBtnCount);
    public void OnBtnClickBossChallenge(SceneObject? go, bool bPress) =>
        Open(bPress, FULLSCREENUI.UI_BOSS_CHALLENGE, 0, EBtnClickCount.EBCC_ChallengeBtnCount);
    public void OnBtnDispatch(SceneObject? go, bool bPress) => Open(bPress, FULLSCREENUI.UI_Dispatch);
    public void OnShowFaceBookUI(SceneObject? go, bool bPress) =>
        Open(bPress, SYSInfoSystem.Instance().IsDLXsdktype() ? FULLSCREENUI.UI_USA_facebook : FULLSCREENUI.UI_Invite);
    public void GuideBudui() => Screens.ShowUI(FULLSCREENUI.UI_BUDUI, 0, 0);

    /// <summary>On with the story: to whom it leads, or to the campaign map. Its guide calls it, too.</summary>
    public void OnBtnGoClick(SceneObject? go, bool bPress)
    {
        m_kFXGo.SetActive(false);
        CSVNPC.Item? npc = CSVNPC.Instance().GetItem(coverNpc);
        if (coverNpc < 1)
        {
            SYSTaskSystem.Instance().GetNextNpcByTask(out npc);
        }

        if (npc is null)
        {
            SYSLevelSystem.Instance().ShowNextLevel();
            return;
        }

        GameGlobalData.Instance().SetFindPathState(true);
        MessageHelper.Broadcast(MessageName.MN_PlayerGoto, npc);
    }

    public void OnBtnActivityClick(SceneObject? go, bool bPress)
    {
        if (IsTap(bPress))
        {
            OnShowActivity();
        }
    }

    public void OnShowActivity() => Screens.ShowUI(FULLSCREENUI.UI_ACTIVITY_BASE, 0, 0);

    public void OnBtnLotteryClick(SceneObject? go, bool bPress)
    {
        if (IsTap(bPress))
        {
            Screens.ShowCardShopUI(ECardShopType.EST_NormalCard);
        }
    }

    public void OnBtnWeapon(SceneObject? go, bool bPress)
    {
        if (IsTap(bPress) && SYSMagicWeapon.Instance().GetMagicWeaponList().Count > 0)
        {
            Screens.ShowUI(FULLSCREENUI.UI_Weapon, 0, 0);
        }
        else if (IsTap(bPress))
        {
            SYSInfoSystem.ToastKey("UI_Weapon_NoWeapon");
        }
    }

    public void OnBtnFriendClick(SceneObject? go, bool bPress)
    {
        if (IsTap(bPress) && UT_IniConfigSystem.Instance().GetIntValue("Audit", "HideFlag", 0) != 1)
        {
            SYSFriendSystem.Instance().ReqFriendInfo(unchecked((int)PlayerData.Instance().GetPlayerID()), true);
        }
    }

    public void OnBtnGuild(SceneObject? go, bool bPress)
    {
        if (!IsTap(bPress))
        {
            return;
        }

        SYSInfoSystem.Instance().AddBtnCount(EBtnClickCount.EBCC_GuildBtnCount);
        if (SYSGuild.Instance().OnGetGuildBaseInfo()?.guild_info is not { id: not 0 })
        {
            Screens.ShowUI(FULLSCREENUI.UI_Guild_List, 0, 0)?.Get<UIGuildList>()?.SetType(true);
        }
        else if (!Screens.AnyFullSceenUIOpen())
        {
            SYSGuild.Instance().EnterGuildScene(false);
        }
    }

    public void OnBtnChat(SceneObject? go, bool bPress)
    {
        if (IsTap(bPress))
        {
            SYSInfoSystem.Instance().AddBtnCount(EBtnClickCount.EBCC_ChatBtnCount);
            Screens.ShowUI(FULLSCREENUI.UI_CHAT, false, 0, 0, "", "")
                ?.Get<UIChat>()?.SetDefaultChannel(EChatMsgType.CMT_World, null);
        }
    }

    public void OnBtnHeroClick(SceneObject? go, bool bPress)
    {
        int last = SYSLevelSystem.Instance().GetLastTuiTuType();
        int type = last == -1 ? 1 : last;
        if (IsTap(bPress) && Screens.ShowUI(FULLSCREENUI.UI_TUITU, type, 0) is { } map)
        {
            map.Get<UITuitu>()?.SetType(type);
            SYSInfoSystem.Instance().AddBtnCount(EBtnClickCount.EBCC_HeroBtnCount);
        }
    }

    public void OnBtnArenaClick(SceneObject? go, bool bPress) =>
        OpenAndStop(bPress, FULLSCREENUI.UI_Play_Competitive, EBtnClickCount.EBCC_ArenaBtnCount);

    public void OnBtnDailyPlayClick(SceneObject? go, bool bPress) =>
        OpenAndStop(bPress, FULLSCREENUI.UI_Play_Daily, EBtnClickCount.EBCC_ResBtnCount);

    public void OnActiveTask(SceneObject? go, bool bPress)
    {
        if (bPress)
        {
            OnActiveTask();
        }
    }

    public void OnActiveTask() => Screens.ShowUI(FULLSCREENUI.UI_ActiveTask_Panel, 0, 0);

    public void OnBtnHeadClick(SceneObject? go, bool bPress)
    {
        if (IsTap(bPress))
        {
            Screens.ShowUI(FULLSCREENUI.UI_CHAR_INFO, true, Owner, unchecked((int)PlayerData.Instance().GetPlayerID()), 0)
                ?.Get<UICharacterInfo>()?.ShowAvatarConfig(true);
        }
    }

    public void OnBtnNavClick(SceneObject? go, bool bPress)
    {
        if (IsTap(bPress))
        {
            Open(bPress, FULLSCREENUI.UI_NAV, 0, EBtnClickCount.EBCC_NavBtnCount);
            RenderUtility.LoadUITextureColored(m_kTexNavNPC, "UI/Main/NavNPC", true);
            m_kFxNavNPC.SetActive(false);
        }
    }

    public void OnNormalGiftPackage(SceneObject? go, bool bPress)
    {
        if (IsTap(bPress))
        {
            SYSGiftPackageSystem.Instance().OnReqGiftList();
        }
    }

    public void OnBtnAnnClick(SceneObject? go, bool bPress)
    {
        if (IsTap(bPress) && Game.Instance() is { } game)
        {
            game.m_bHasNewAnn = false;
            Screens.GetUIAnn();
        }
    }

    public void OnBtnLine(SceneObject? go, bool bPress)
    {
        if (IsTap(bPress))
        {
            SYSFriendSystem_Line.Instance().GetAppFriends();
            SYSFriendSystem_Line.Instance().GetInvitableFriends();
            Screens.ShowUI(FULLSCREENUI.UI_Line, 0, 0);
        }
    }

    public void OnShowCustomCard(SceneObject? go, bool bPress)
    {
        if (IsTap(bPress))
        {
            OnShowCustomCard();
        }
    }

    public void OnShowCustomCard()
    {
        Screens.ShowUI(FULLSCREENUI.UI_Custom_Card_Main, 0, 0);
        Prefs.Set("CustomCard", 1);
    }

    public void OnShowNewPlayer(SceneObject? go, bool bPress)
    {
        if (IsTap(bPress))
        {
            SYSNewPlayer.Instance().OnReqNewPlayerInfo();
            ShowRewards(SYSNewPlayer.Instance().GetNewCharComRewardPanelData(), "UI_System_Title03", 1,
                MessageName.MN_NewPlayer_RefreshData);
        }
    }

    public void OnShowNewServer(SceneObject? go, bool bPress)
    {
        if (IsTap(bPress))
        {
            SYSNewPlayer.Instance().OnReqNewServerInfo();
            ShowRewards(SYSNewPlayer.Instance().GetNewServerComRewardPanelData(), "AssetAddTitle18", 2,
                MessageName.MN_NewServer_RefreshData);
        }
    }

    public void OnShowHoliday(SceneObject? go, bool bPress)
    {
        if (IsTap(bPress))
        {
            SYSHoliday.Instance().OnReqHolidayInfo();
            ShowRewards(null, "UI_System_Title07", 3, MessageName.MN_Holiday_RefreshData);
        }
    }

    public void OnGlobalBoss(SceneObject? go, bool bPress)
    {
        if (bPress)
        {
            SYSGlobalBossSystem.Instance().ComeToTheTable();
        }
    }

    public void OnSixthAnniversary(SceneObject? go, bool bPress)
    {
        if (IsTap(bPress))
        {
            Screens.ShowConfirmAskUI(ConstString.Lan("GoToWeb"), ConstString.Lan("UI_TopTeam_ChampionGo"), OnOpenSixthAnniversary,
                null, "", null);
        }
    }

    public void OnOpenSixthAnniversary()
    {
        SYSAnniversary.Instance().OpenAnniversaryUrl();
        SYSAnniversary.Instance().ReqAnniversaryCheckState();
    }

    public void OnClickOperationAct(SceneObject? go, bool bPress)
    {
        if (!bPress)
        {
            Screens.ShowUI(FULLSCREENUI.UI_Custom_Activity_Panel, 0, 0);
        }
    }

    public void OnClickMainCustomActivity(SceneObject? go, bool bPress)
    {
        if (!bPress)
        {
            OnClickMainCustomActivity();
        }
    }

    public void OnClickMainCustomActivity() =>
        Screens.ShowUI(FULLSCREENUI.UI_Activity_Main_Custom_Panel, 0, 0)
            ?.Get<UIScript>()?.CallMethod("set_act_data", OpenMergedActivity());

    public void ClickBtnStrengthen(SceneObject? go, bool bPress)
    {
        if (bPress)
        {
            return;
        }

        if (Asks("GetHasRedPointToShow"))
        {
            Vector3 place = m_kBtnStrengthenPoint.Transform.Position;
            Screens.ShowUI(FULLSCREENUI.UI_Strengthen_Point_Panel, false, 0, 0, "", "")
                ?.Get<UIScript>()?.CallMethod("set_offset_pos", place.X, place.Y);
        }
        else
        {
            SYSInfoSystem.ToastKey("UI_Strengthen_Point_Notice");
            Screens.ShowUI(FULLSCREENUI.UI_SHOP, 2, 0);
        }

        _canStrengthen = false;
        m_kFxStrengthenPoint.SetActive(false);
    }

    public void OnClickBtnMonopoly(SceneObject? go)
    {
        if (SYSActivitySystem.Instance().GetActivityOpenIDByType(Monopoly) is not 0 and var activity)
        {
            Screens.ShowUI(FULLSCREENUI.UI_Monopoly_Panel, activity, 0);
        }
        else
        {
            SYSInfoSystem.ToastKey("NotOpen");
        }
    }

    public void OnClickBtnShowID(SceneObject? go)
    {
        Screens.isShowItemID = !Screens.isShowItemID;
        m_kShowChose.SetActive(Screens.isShowItemID);
    }

    public void OnClickBtnGiftBag(SceneObject? go) => OpenStorePage();

    public void OnClickBtnService(SceneObject? go) => OpenStorePage();

    public void OnClickBtnBtnUnlimitedResources(SceneObject? go) => OpenStorePage();

    public void SetCoverTaskNpc(int id, string info, string coverNpcTex)
    {
        coverNpc = id;
        if (!string.IsNullOrEmpty(info))
        {
            m_kGoLabel.text = info;
        }

        if (!string.IsNullOrEmpty(coverNpcTex))
        {
            RenderUtility.LoadUITextureColored(m_kNPCHeadTexture, coverNpcTex, true);
            m_strLastHeadTex = coverNpcTex;
        }
    }

    public void ResetTaskNpc() => (coverNpc, m_nCurrentTaskID) = (0, NoTask);

    public Vector3 GetGuideStoryBtnPos() => m_kStoryGuideButton.LocalPosition;

    public void MoveBtnChattoLeft() => m_kBtnChat.Transform.Position -= new Vector3(m_fBtnChatMove, 0, 0);

    public void MoveBtnChattoRight() => m_kBtnChat.Transform.Position += new Vector3(m_fBtnChatMove, 0, 0);

    public void updateEvaluate()
    {
        if (SYSInfoSystem.Instance().ResetShowEvaluteUI())
        {
            Screens.ShowUI(FULLSCREENUI.UI_Evaluate, 0, 0);
        }
    }

    private static void OpenStorePage()
    {
        if (Game.Instance()?.GetSdk()?.CallSdkMethodReturnBool("OpenStorePage") != true)
        {
            SYSInfoSystem.ToastKey("Main_NoStore");
        }
    }

    private static void ShowRewards(List<ComRewardPanelData>? pages, string title, int decoration, MessageName refresh) =>
        Screens.ShowCommonRewardUI(pages, ConstString.Lan(title), decoration, refresh, ECommonWindowSize.EWS_Big_Three);

    private bool IsTap(bool isPressed) => !isPressed && !m_bShowGuiding;

    private void Open(bool isPressed, FULLSCREENUI window, int parameter = 0, EBtnClickCount? counted = null)
    {
        if (!IsTap(isPressed))
        {
            return;
        }

        Screens.ShowUI(window, parameter, 0);
        if (counted is { } button)
        {
            SYSInfoSystem.Instance().AddBtnCount(button);
        }
    }

    private void OpenAndStop(bool isPressed, FULLSCREENUI window, EBtnClickCount counted)
    {
        if (IsTap(isPressed))
        {
            Open(isPressed, window, 0, counted);
            MessageHelper.Broadcast(MessageName.MN_PlayerGoStop);
        }
    }
}
