using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>What the main screen looks after in every frame; most of it only compares a counter.</summary>
public partial class UIMain
{
    public int m_nCurrentTaskID = NoTask;
    public int m_nNPCID = -1;
    public string? m_strLastHeadTex;
    public int coverNpc;
    public float m_fDieTime;
    public float NPCUpdateInterval;
    public ulong m_kRecordTime = UT_TimeSystem.Instance().GetServerTime();
    public bool[] isNPCOpen = new bool[iMaxNavNPCAmount];

    private const int iMaxNavNPCAmount = 20;
    private const int NoTask = -199;
    private const float FirstLoginGlow = 3;
    private const int IntroducesEvery = 30;
    private const int LooksIntoListsEvery = 20;

    private int _nextSystem;
    private int _troopPlaces;

    private static int HighestPower => PlayerData.Instance().GetReservedInt32Value(0);

    public void InitNPCOpenStatus() => isNPCOpen = [.. Enumerable.Range(0, isNPCOpen.Length).Select(IsNPCOpen)];

    public bool IsNPCOpen(int index) =>
        CSVNavNPC.Instance().GetItem(index + 1) is { } row && CSVNPC.Instance().GetItem(row.iNPCID) is { } npc
            && (npc.nFunction == 0 || Asks("getNavNpcStatus", npc.nFunction));

    public void ShowPlayerAvatarIcon()
    {
        if (m_kHeadIcon == null && UIManager.Instance().GetPlayerAvatarIcon(m_kBtnHead) is { } icon)
        {
            m_kHeadIcon = icon;
            icon.Transform.LocalPosition = new System.Numerics.Vector3(-5.5f, -8, 0);
            icon.Owner.SetActive(true);
        }

        m_kHeadIcon.OrNull()?.SetData(SYSPlayerAvatarIconSystem.Instance().GetSelfAvatarData());
    }

    public void UpdateAvatarIcon()
    {
        if (Moved(ref m_iAvatarDirtyFlag, SYSPlayerAvatarIconSystem.Instance().GetSelfAvatarDirtyFlag()))
        {
            ShowPlayerAvatarIcon();
        }
    }

    protected override void OnEveryFrame()
    {
        GreetNewcomer();
        UpdateShop();
        if (PlayerData.Moved(ref m_iPlayDirtyFlag, DataTypeIndex.DTI_User))
        {
            m_kPlayerName.text = "";
        }

        if (PlayerData.Moved(ref m_nTeamInfoFlag, DataTypeIndex.DTI_GuildTeamBattle_TeamInfo))
        {
            SetTeamBattleTime();
        }

        if (PlayerData.Moved(ref m_nGuildWarFlag, DataTypeIndex.DTI_GuildWarState))
        {
            CheckGuildWarState();
        }

        if (Moved(ref m_iCardDirtyFlag, SYSCardSystem.Instance().GetDirtyFlag()))
        {
            updateCardFlag();
        }

        if (PlayerData.Moved(ref m_nStoreFlag, DataTypeIndex.DTI_CashGiftBag))
        {
            SYSShopSystem.Instance().GetGroupBuyingGiftData();
        }

        BindGiftPrompt();
        updateAssetsDisplay();
        updateZhanliInfo();
        updateMailBtn();
        updateTask();
        updateFriendBtn();
        updateBtns();
        checkGuide();
        ChangeFindPathState();
        BindExpandPrompt();
        _UpdateWarFx();
        OnUpdateRewardTime();
        UpdateNPCOpenStatus();
        UpdateSystemTime();
        UpdateEventButtons();
        UpdateSameDay();
        UpdateAvatarIcon();
        UpdateAnn();
        UpdateStore();
        UpdateBtnConfig();
        ShowGlobalBossBtn();
        UpdateBtnSixthAnniversary();
        CheckAutoOpenUI();
        updateOperationActivityBtn();
        UpdateCustomActivity();
        UpdateMainCustomActivityBtn();
        UpdateStrengthenPointBtn();
        RefreshSystemLimitBtnUI();
        ReportLogin();
        if (FrameTime.FrameCount % IntroducesEvery == 0)
        {
            IntroduceButtons();
        }
    }

    protected override void OnAfterFrame()
    {
        if (Moved(ref m_nBroadcastActiveDirtyflag, UIBroadcastBackstage.BroadcastDataSingleton.GetActiveDirtyflag()))
        {
            m_kBroadcast.SetActive(UIBroadcastBackstage.BroadcastDataSingleton.GetActive());
        }
    }

    public void updateAssetsDisplay()
    {
        SYSInfoSystem info = SYSInfoSystem.Instance();
        if (PlayerData.Moved(ref m_nAssetsDirtyFlag, DataTypeIndex.DTI_Base_Assets)
            | Moved(ref m_iMaxJunLinLimitDirtyFlag, info.m_iMaxJunLinLimit))
        {
            m_kCardSoulLabel.text = StringHelper.NumberSpilt(info.GetCardSoul());
            m_kMoneyLabel.text = StringHelper.NumberSpilt(info.GetMoney());
            m_kOrdersLabel.text = $"{info.GetMilitaryOrder()}/{info.m_iMaxJunLinLimit}";
        }

        if (ELimitIndex.LI_CardLottery.IsOpen())
        {
            BindLotteryCardPrompt();
        }

        if (PlayerData.Moved(ref m_nBuduiDirtyFlag, DataTypeIndex.DTI_Troops)
            | Moved(ref m_nRuneDirtyFlag, SYSRuneSystem.Instance().GetDataDirtyFlag(ItemDataTypeIndex.IDTI_RuneAsset)))
        {
            BindRunePrompt();
        }

        if (Moved(ref _troopPlaces, PlayerData.Changes(DataTypeIndex.DTI_Troops) + PlayerData.Changes(DataTypeIndex.DTI_Limit)
            + SYSCardSystem.Instance().GetDirtyFlag()))
        {
            BindTroopPrompt();
        }

        if (m_lNewOpenMenus.Count == 0 && PlayerData.Moved(ref m_nLimitDirtyFlag, DataTypeIndex.DTI_Limit))
        {
            ResetBtnsPosition();
        }

        BindChatPrompt();
        BindAvatarPrompt();
        BindDailyPlayPrompt();
        BindArenaPrompt();
        if (FrameTime.FrameCount % LooksIntoListsEvery == 0)
        {
            BindGuildPrompt();
            BindCampaignPrompt();
        }
    }

    public void updateZhanliInfo()
    {
        m_kZhanliLabel.text = ConstString.Lan("Title_MaxZhanli");
        m_kZhanli.SetNumber(HighestPower, -0.15f);
    }

    /// <summary>The button that leads on with the story.</summary>
    public void updateTask()
    {
        int task = SYSTaskSystem.Instance().GetCurrentTaskIndex();
        if (coverNpc > 0 || (SYSTaskSystem.Instance().GetTaskEnd() >= task && task == m_nCurrentTaskID))
        {
            return;
        }

        if (SYSTaskSystem.Instance().GetTaskEnd() < task)
        {
            m_kBtnTask.SetActive(false);
            return;
        }

        if (CSVStory.Instance().GetItem(task) is not { } story)
        {
            m_kGoLabel.text = ConstString.Lan("UI_Task_Notice01");
            return;
        }

        CSVNPC.Item? npc = CSVNPC.Instance().GetItem(story.nNextNPCID);
        m_kBtnTask.SetActive(npc is not null);
        if (npc is not null)
        {
            ShowGoal(npc, story);
        }

        if (story.strNPCTexName != m_strLastHeadTex)
        {
            RenderUtility.LoadUITextureColored(m_kNPCHeadTexture, story.strNPCTexName, true);
            m_strLastHeadTex = story.strNPCTexName;
        }

        m_nCurrentTaskID = task;
    }

    public void UpdateNPCOpenStatus()
    {
        NPCUpdateInterval += FrameTime.Delta;
        if (NPCUpdateInterval < 1)
        {
            return;
        }

        NPCUpdateInterval = 0;
        int map = CityHelper.CurrentMap();
        for (int i = 0; i < isNPCOpen.Length; i++)
        {
            if (!isNPCOpen[i] && CSVNavNPC.Instance().GetItem(i + 1) is { } row && row.iMapID == map && IsNPCOpen(i))
            {
                isNPCOpen[i] = true;
                m_kFxNavNPC.SetActive(true);
                RenderUtility.LoadUITextureColored(m_kTexNavNPC, "UI/Main/NavNPC2", true);
                ScriptMgr.Instance().RegisterGlobalValue("NewNavNPCOpen", row.iNPCID);
            }
        }
    }

    public void ChangeFindPathState() => Show(m_kFindPathState, GameGlobalData.Instance().GetFindPathState());

    public void UpdateSystemTime()
    {
        DateTime now = UT_TimeSystem.ServerTimeToDate();
        string size = SYSServerSystem.Instance().BeConnectLan ? $"({View.Width}x{View.Height}) " : "";
        m_kLabSystemTime.text =
            $"{size}{UT_TimeSystem.Written(now, UT_TimeSystem.Day)} {SYSInfoSystem.Instance().FormatFullTime(now.Hour, now.Minute, now.Second)}";
    }

    public void UpdateSameDay()
    {
        if (!UT_TimeSystem.Instance().IsSameDay(m_kRecordTime))
        {
            m_kRecordTime = UT_TimeSystem.Instance().GetServerTime();
            SYSNewPlayer.Instance().OnReqNewPlayerInfo();
            SYSNewPlayer.Instance().OnReqNewServerInfo();

            // There are other packages, one of them free.
            SYSGiftPackageSystem.Instance().QueryGiftPackageInfo();
        }
    }

    public void RefreshSystemLimitBtnUI()
    {
        if (!ELimitIndex.LI_SystemLimit_Open.IsOpen() || m_lNewOpenMenus.Contains(ELimitIndex.LI_SystemLimit_Open))
        {
            return;
        }

        CSVSystemLimit.Item[] next = RefreshSystemLimitData();
        Show(m_kBtnLimit, next.Length > 0);
        Dot(m_kBtnLimit, next.Length > 0 && ((ELimitIndex)next[0].id).IsOpen());
        if (next.Length > 0 && m_kBtnLimit.Transform.FindChild("Label")?.Owner.Get<UILabel>() is { } label)
        {
            label.text = InitLimitsSystemBtn((ELimitIndex)next[0].id);
            m_kLabNext.text = ConstString.Lan(((ELimitIndex)next[0].id).IsOpen() ? "Main_GiftWaits" : "Main_NextGift");
            if (Moved(ref _nextSystem, next[0].id))
            {
                Picture(m_kBtnLimit, "Icon", next[0].strIcon);
            }
        }
    }

    /// <summary>A question to a script; no answer means no.</summary>
    private static bool Asks(string function, params object?[] arguments) =>
        ScriptMgr.Instance().CallScript(function, arguments) is [var answer, ..] && answer switch
        {
            bool yes => yes,
            IConvertible number => Convert.ToDouble(number, System.Globalization.CultureInfo.InvariantCulture) != 0,
            _ => false,
        };

    private static bool Moved(ref int seen, int now)
    {
        bool moved = seen != now;
        seen = now;
        return moved;
    }

    private void GreetNewcomer()
    {
        SYSInfoSystem info = SYSInfoSystem.Instance();
        if (info.m_bFirstLogin && Game.Instance()?.IsLoadingScene() == false
            && SYSActivitySystem.Instance().GetActivityCount(EActivityShowType.EAST_ZhengTao) > 0)
        {
            info.m_bFirstLogin = false;
            m_fDieTime = FrameTime.Now + FirstLoginGlow;
        }

        if (FrameTime.Now < m_fDieTime && HighestPower > 0)
        {
            Show(m_kFxActivityBtn2, true);
        }
    }

    private void UpdateShop()
    {
        int opensAfter = SYSTaskSystem.Instance().GetOpenShopTaskID();
        int task = SYSTaskSystem.Instance().GetCurrentTaskIndex();
        bool isShown = (task > opensAfter || (task == opensAfter && m_kBtnShop.Active))
            && Game.Instance()?.IsLoadingScene() != true && !SYSInfoSystem.Instance().m_bShowSpecialUI;
        Show(m_kBtnShop, isShown && Screens.Stands(FULLSCREENUI.UI_SHOP));
        Show(m_kBtnRemotePlayers, isShown);
    }

    private void ShowGoal(CSVNPC.Item npc, CSVStory.Item story)
    {
        if (npc.id != m_nNPCID)
        {
            m_kFXGo.SetActive(true);
            MotorTools.ReplayAnimation(m_kFXGo);
            m_nNPCID = npc.id;
        }

        string line = Game.Instance()?.Data?.GetCurrentLanguage(true) is ELanguage.en or ELanguage.th ? "\n" : "";
        if ((ENPCTYPE)npc.iType != ENPCTYPE.ETransferPoint)
        {
            m_kGoLabel.text = ConstString.Lan("ToFind") + ConstString.Lan("Colon") + line + npc.strName;
        }
        else if (CSVLevel.Instance().GetItem(story.nNextValue) is { } level)
        {
            m_kGoLabel.text = ConstString.Lan("ToBattle") + ConstString.Lan("Colon") + line + level.strSectionName;
        }
    }

    private void updateBtns()
    {
        MoveButtons();
        Show(
            m_kActivityBtn,
            SYSActivitySystem.Instance().GetActivityCount(EActivityShowType.EAST_HuoDong) > 0 && !IsHiddenForReview
                && Screens.Stands(FULLSCREENUI.UI_ACTIVITY_BASE));
    }

    private void ReportLogin()
    {
        SYSInfoSystem info = SYSInfoSystem.Instance();
        if (info.m_bSDKLogin)
        {
            DebugEx.Log("玩家登录了");
            info.SubmitPlayerInfo(SYSInfoSystem.SdkGameEvent.Login, 0);
            SdkOldEnterGame();
            info.m_bSDKLogin = false;
        }
    }

    private void SdkOldEnterGame()
    {
        SdkInterface? sdk = Game.Instance()?.GetSdk();
        int channel = sdk?.GetChannelType() ?? 0;
        DebugEx.Log($"执行 SdkOldEnterGame 当前渠道ID（211）:{channel}");
        if (channel != 1)
        {
            DebugEx.Log(channel is >= 200 and <= 398 ? "执行 SdkOldEnterGame 11111  " : "执行 SdkOldEnterGame 222  ");
            sdk?.EnterGame(SYSServerSystem.Instance().GetRealServerID(), $"{PlayerData.Instance().GetPlayerID()}",
                PlayerData.Instance().GetPlayerName());
        }
    }
}
