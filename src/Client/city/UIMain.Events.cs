using System.Globalization;
using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>The two rows of buttons that come and go with activities, offers and services.</summary>
public partial class UIMain
{
    public List<SceneObject> m_lFirstAlignBtns = [];
    public List<SceneObject> m_lSecondAlignBtns = [];
    public int m_iBtnsFirstAlign;
    public int m_iBtnsSecondAlign;
    public List<int> mergeServerActivityIDList = [];

    private const int MergedServers = 46;
    private const int PlayerReturn = 47;
    private const int CustomCard = 50;
    private const int Monopoly = 382;
    private const int RushRanking = 5;
    private const int RushStays = 2 * UT_TimeSystem.SecondsPerDay;
    private const float RowEnd = -150;
    private const float FirstRow = 270;
    private const float SecondRow = 198;
    private const float StoryReachesTo = -290;
    private const float BelowSecondRow = -83;

    private bool _isRushOver;

    public void InitPlayerCustomActivity() => mergeServerActivityIDList =
        [.. CSVActivity.Instance().m_kItems.Values.Where(static row => row.nType == MergedServers).Select(static row => row.id)];

    public bool ShouldCloseOpenServerRushEntry() =>
        SYSOpenServerRewardSystem.Instance().GetResetTime(RushRanking) is >= 1 and var reset
        && UT_TimeSystem.Instance().GetServerTime() >= (ulong)reset + RushStays;

    public void updateGiftPackage() => Show(m_kNormalGiftPackage, ELimitIndex.LI_GiftPackage.IsOpen());
    public void updateRankBtn() =>
        Show(m_kRankBtn, ELimitIndex.LI_Toplist.IsOpen() && SystemWindows.Stand(ELimitIndex.LI_Toplist));
    public void UpdateGiftBag() => Show(m_kBtnGiftBag, ELimitIndex.LI_GiftBag.IsOpen());
    public void UpdateUnlimitedResources() => Show(m_kBtnUnlimitedResources, ELimitIndex.LI_UnlimitedResources.IsOpen());
    public void UpdateService() => Show(m_kBtnService, ELimitIndex.LI_Service.IsOpen());
    public void UpdateStrengthenPointBtn() => Show(m_kBtnStrengthenPoint, ELimitIndex.LI_Strengthen_Point.IsOpen());
    public void UpdateMonopoly() => Show(m_kBtnMonopoly, SYSActivitySystem.Instance().GetActivityOpenIDByType(Monopoly) != 0);
    public void updateNewPlayer() =>
        ShowWithDot(m_kBtnNewPlayer, SYSNewPlayer.Instance().IsNewPlayerActOpen(),
            SYSNewPlayer.Instance().IsNewPlayerActHaveRewardToGet());
    public void updateNewServer() =>
        ShowWithDot(m_kBtnNewServer, SYSNewPlayer.Instance().IsNewServerActOpen(),
            SYSNewPlayer.Instance().IsNewServerActHaveRewardToGet());
    public void updateHoliday() =>
        ShowWithDot(m_kBtnHoliday, SYSHoliday.Instance().IsHolidayOpen(), SYSHoliday.Instance().HasHolidayPormpt());
    public void updateHotReminder() =>
        ShowWithDot(m_kBtnHotReminder, ELimitIndex.LI_Hot_Reminder.IsOpen(), SYSInfoSystem.Instance().NHotReminderTips > 0);
    public void updateBattleRecordCenter()
    {
        const ELimitIndex Records = ELimitIndex.LI_BattleRecordCenter;
        ShowWithDot(m_kBattleRecordCenter, Records.IsOpen() && SystemWindows.Stand(Records),
            Asks("get_battlerecord_center_state"));
    }

    public void updateOpenServerRush()
    {
        _isRushOver |= ShouldCloseOpenServerRushEntry();
        ShowWithDot(m_kOpenServerRushBtn,
            !_isRushOver && Screens.Stands(FULLSCREENUI.UI_OpenServerRush_Panel),
            SYSOpenServerRewardSystem.Instance().HasClaimableRewards());
    }

    public void updatePlayerReturn()
    {
        SYSPlayerReturn returns = SYSPlayerReturn.Instance();
        if (SYSActivitySystem.Instance().GetActivityOpenIDByType(PlayerReturn) != 0)
        {
            Show(m_kBtnReturn, returns.GetPlayerIdentity() == 1);
            Show(m_kBtnReCall, returns.GetPlayerIdentity() == 2);
            return;
        }

        bool isBack = returns.isReturnPlayer();
        Show(m_kBtnReCall, false);
        Show(m_kBtnReturn, isBack);
        if (isBack)
        {
            Dot(m_kBtnReturn, returns.GetCallerID() == 0 || returns.IsHaveRewardToGet(true) || returns.IsHaveRewardToGet(false));
        }
    }

    public void updateCustomCard()
    {
        int activity = SYSActivitySystem.Instance().GetActivityOpenIDByType(CustomCard);
        Show(m_kBtnCustom, activity != 0 && CSVActivity.Instance().GetItem(activity) is { } row
            && ELimitIndex.LI_CustomCard.IsOpen() && HighestPower >= row.nZhanLiLimited);
        m_kBtnCustom.Transform.FindChild("UI_Prompt_Prefab")?.Owner.SetActive(Prefs.Int("CustomCard") == 0);
    }

    public void updateOperationActivityBtn() =>
        Show(m_kBtnOperationAct, ELimitIndex.LI_OperationActivity.IsOpen() && OpenCustomActivity() is not null);

    public void UpdateCustomActivity()
    {
        var tasks = OpenCustomActivity() is { } activity
            ? Rows(activity.strTaskList, CSVCustomSubActivity.Instance().GetItem)
            : [];
        Dot(m_kBtnOperationAct, tasks.Any(static task => task.nType switch
        {
            1 => SYSActivitySystem.Instance().IsAccumulationActivityTaskHasRewward(),
            2 => SYSActivitySystem.Instance().IsActivityHasRewward(task.nTargetActID),
            _ => false,
        }));
    }

    public void UpdateMainCustomActivityBtn()
    {
        int activity = OpenMergedActivity();
        Show(m_kBtnMainActCustom, activity != 0);
        if (activity != 0)
        {
            bool hasReward = CSVActivity.Instance().GetItem(activity) is { } row
                && (Rows(row.strParam2, CSVMainPlayerActivitySubCustom.Instance().GetItem)
                    .Any(static sub => sub is { nAwardType: 0, nActivityID: > 0 }
                        && SYSActivitySystem.Instance().IsActivityHasRewward(sub.nActivityID))
                    || Asks("GetHefuActHasAward"));
            Dot(m_kBtnMainActCustom, hasReward);
        }
    }

    public void ShowGlobalBossBtn()
    {
        bool isOpen = SYSGlobalBossSystem.Instance().HasOpen() && ELimitIndex.LI_GlobalBoss.IsOpen();
        Show(m_kBtnGlobalBoss, isOpen);
        if (!isOpen)
        {
            return;
        }

        if (mGlobalBossFx == null && UIEffects.Add(m_kBtnGlobalBoss, "Fx/UI/Fx_UI_iconJiJie", UIEffects.InFront) is { } glow)
        {
            mGlobalBossFx = glow;
            glow.Transform.LocalPosition = new Vector3(0, 4.7f, 0);
        }

        if (finalShowed && !SYSGlobalBossSystem.Instance().HasShowCircle())
        {
            m_kGlobalBossGuideFx.SetActive(true);
            TimerManager.AddTimer(Owner, "globalboss_circle", 3, () => m_kGlobalBossGuideFx.SetActive(false), true);
            SYSGlobalBossSystem.Instance().OnCircleShowed();
        }
    }

    public void UpdateBtnSixthAnniversary()
    {
        SYSAnniversary anniversary = SYSAnniversary.Instance();
        if (!anniversary.IsOpen())
        {
            return;
        }

        if (!m_kBtnSixthAnniversary.Active)
        {
            Picture(m_kBtnSixthAnniversary, "Tex_Icon", anniversary.GetIconTex() ?? "");
        }

        ShowWithDot(m_kBtnSixthAnniversary, true, anniversary.ShowTip);
    }

    /// <summary>Closes up a row when the number of its buttons has changed.</summary>
    public void resetBtnAlignPosition(List<SceneObject> btns, bool bSecond)
    {
        if (btns.Count(static b => b.ActiveInScene) == (bSecond ? m_iBtnsSecondAlign : m_iBtnsFirstAlign))
        {
            return;
        }

        SceneObject[] shown = [.. btns.Where(static b => b.ActiveInScene)];
        for (int i = 0; i < shown.Length; i++)
        {
            Transform place = shown[i].Transform;
            place.LocalPosition = new Vector3(RowEnd + m_fBtnAlign * (shown.Length - 1 - i), bSecond ? SecondRow : FirstRow,
                place.LocalPosition.Z);
        }

        if (bSecond)
        {
            m_iBtnsSecondAlign = shown.Length;
        }
        else
        {
            m_iBtnsFirstAlign = shown.Length;
        }
    }

    private static CSVCustomActivity.Item? OpenCustomActivity() =>
        CSVCustomActivity.Instance().m_kItems.Values.FirstOrDefault(static row =>
            SYSActivitySystem.Instance().IsActivtiyOpen(row.nActivityID));

    private static IEnumerable<T> Rows<T>(string ids, Func<int, T?> find) where T : class =>
        ids.Split('|')
            .Select(id => int.TryParse(id, CultureInfo.InvariantCulture, out int number) ? find(number) : null).OfType<T>();

    private int OpenMergedActivity() =>
        mergeServerActivityIDList.Find(static id => SYSActivitySystem.Instance().IsActivtiyOpen(id));

    private void Show(SceneObject go, bool isShown)
    {
        if (go.Active != isShown)
        {
            go.SetActive(isShown);

            // Its row closes up, even when another one takes its place.
            m_iBtnsFirstAlign = m_iBtnsSecondAlign = -1;
        }
    }

    private void ShowWithDot(SceneObject button, bool isShown, bool hasDot)
    {
        Show(button, isShown);
        Dot(button, isShown && hasDot);
    }

    private void UpdateEventButtons()
    {
        updateGiftPackage();
        updatePlayerReturn();
        updateCustomCard();
        updateNewPlayer();
        updateNewServer();
        updateOpenServerRush();
        updateHoliday();
        UpdateGiftBag();
        UpdateUnlimitedResources();
        UpdateMonopoly();
        UpdateService();
        updateHotReminder();
        updateBattleRecordCenter();
        updateRankBtn();
        Show(m_kBtnAnn, !IsHiddenForReview);
        resetBtnAlignPosition(m_lFirstAlignBtns, false);
        resetBtnAlignPosition(m_lSecondAlignBtns, true);
        MakeRoomForEvents();
    }

    /// <summary>If there are so many events that their row would cover the way into the story, that is pushed down.</summary>
    private void MakeRoomForEvents()
    {
        Transform edge = m_kLeftColumn.Transform.Parent!;
        bool isCrowded = m_lSecondAlignBtns.Exists(button =>
            button.Active && edge.PointToLocal(button.Transform.Position).X < StoryReachesTo);
        m_kLeftColumn.Transform.LocalPosition = new Vector3(0, isCrowded ? BelowSecondRow : 0, 0);
    }
}
