using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The near view of the war's map: the marching orders over its buildings, and around them the scores, the player's own state and
/// the ways to everything else. It freezes when the war is won.
/// </summary>
public partial class UIGuildWarNormal : UIGuildWarView
{
    private const string Pictures = "UI/GuildWar/";
    private const string Empty = "UI/Bg/Transparent";
    private const float SlowlyEvery = 0.5f;
    private const float ShareBase = 10000;
    private const int HoursShownFrom = 3660;

    private static readonly Vector3 _avatarPlace = new(5, -8, 0);

    [Layout] public UIGuildWar m_kGuildWar;

    /// <summary>Everything but the count before the battle.</summary>
    [Layout] public SceneObject m_kObjs;

    [Layout] public UILabel m_kLabRedScore;
    [Layout] public UILabel m_kLabBlueScore;
    [Layout] public UILabel m_kLabRedName;
    [Layout] public UILabel m_kLabBlueName;
    [Layout] public SceneObject m_kScoreBar;

    /// <summary>Stands on red's side, and moves over to blue's.</summary>
    [Layout] public SceneObject m_kOwnSide;
    [Layout] public UILabel m_kLabTime;
    [Layout] public UILabel m_kLabDeploy;
    [Layout] public UILabel m_kLabKillNum;
    [Layout] public UILabel m_kLabBattleCount;
    [Layout(Optional = true)] public UILabel? m_kLabZhanliLevel;
    [Layout(Optional = true)] public UILabel? m_kLabZhanliValue;
    [Layout] public UIPicture m_kTexHead;
    [Layout] public UIPicture m_kUIResIcon;
    [Layout] public UILabel m_kLabParam;
    [Layout] public SceneObject m_kHangTip;
    [Layout] public UILabel m_kLabelHang;
    [Layout(Optional = true)] public UT_UIScrollView? m_kBuffScroll;
    [Layout] public SceneObject m_kBuffItem;
    [Layout] public UIPicture m_kTexKaiZhan;

    /// <summary>What to do after a fight.</summary>
    [Layout] public SceneObject m_kPanelConfirm;

    public UIPlayerAvatarIcon? m_kHeadIcon;
    public SceneObject? m_kPanelChat;
    public EChatMsgType m_eWarType = EChatMsgType.CMT_Count;

    /// <summary>The server time at which an idle player is removed; 0 while he isn't idle.</summary>
    public int m_iKickOffTime;

    public int m_iDirty = -1;
    public int m_iStageLeftTime = -1;

    /// <summary>The player sees what this view tells: nothing lies over it.</summary>
    internal static bool IsInFront =>
        Scenes.All<UIGuildWarNormal>().Any(static view => UIFinger.WhyNot(view.m_kBtnQuit) is null);

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    private static EGuildWarState Stage => (EGuildWarState)War.GetStageFlag(EBattleSytem.EVT_None);

    public void EnterKickOffTime(int itime) => m_iKickOffTime = itime;

    public void LeaveKickTime() => m_iKickOffTime = 0;

    protected override void OnCreated()
    {
        base.OnCreated();
        _ordersAt = m_kBtnPos.Transform.LocalPosition.Y;
        m_kOBJState.SetActive(false);
        m_kOBJStateNoticeNew.SetActive(false);
        m_kHelpPanel.SetActive(false);
        m_bJoin = War.GetJoin();
        LearnRoads();
        m_eWarType = War.isInGuildBattle ? EChatMsgType.CMT_Group : EChatMsgType.CMT_Team;
        m_kFxRoll = m_kFxRoll.OrNull() ?? UIEffects.Add(m_kFxRollRoot, FxRollPath, RollDepth);
        m_kFxRoll.OrNull()?.SetActive(false);
        SetIcons();
        RenderUtility.LoadUITextureColored(m_kTexKaiZhan, Pictures + "fight_tex", true);
    }

    /// <summary>Whatever was being told when the view was hidden has been cut off.</summary>
    protected override void OnSwitchedOn()
    {
        base.OnSwitchedOn();
        m_kOBJStateNoticeNew.SetActive(false);
        m_kOBJKillInfo.SetActive(false);
        ShowCount(false);
        if (_isCountingIn)
        {
            Begin();
        }

        if (_folding is not null)
        {
            EndFolding();
        }
    }

    protected override void OnFirstFrame()
    {
        m_kPanelChat = UIManager.Instance().GetChatMiniPanel(Owner);
        m_kPanelChat.OrNull()?.Get<UIMainChatPanel>()?.SetDefaultChannel(m_eWarType);
        BindButtons();
        this.Listen<int>(MessageName.MN_GlobalWar_EnterAutoState, EnterKickOffTime);
        this.Listen(MessageName.MN_GlobalWar_LeaveAutoState, LeaveKickTime);
        this.Listen(MessageName.MN_GlobalWar_AutoKickOff, Quit);
        War.onBattlePointChangeEvt += RefreshScore;
        m_kOwnSide.SetActive(War.GetJoin());
        m_kOwnSide.Transform.LocalPosition *= new Vector3(War.GetMySide() == EGuildType.EGT_BLUE ? -1 : 1, 1, 1);
        HideActions();
        Array.ForEach(m_kCoolDownNum, static number => number.SetActive(false));
        ShowStage();

        // What the guild war earns is for the guild, and more where the strong meet.
        var earned = War.isInGuildBattle ? ERewardType.RT_GuildContribution : ERewardType.RT_GlobalContribution;
        RenderUtility.LoadUITextureColoredORDefult(m_kUIResIcon, Hub.GetResourceTextureName(earned, 0, -1, 0), Empty, true);
        m_kLabParam.text = War.isInGuildBattle ? $"x {Coefficient()}" : "";
        m_kBtnParam.SetActive(War.isInGuildBattle);
        ShowEarned(m_kGuildWar.m_kBtnFinish.Active && UIGuildWar.OwnScore is { } own ? own.round_contribution
            : War.GetRewardFeedList() is [var first, ..] ? first.round_contribute : War.GetRoundContribution());
        m_fEnterTime = FrameTime.Now;
    }

    protected override void OnEveryFrame()
    {
        if (m_kGuildWar.m_kBtnFinish.Active)
        {
            // Whoever comes back from a fight when all is over still sees how it has ended.
            if (m_iDirty < 0)
            {
                m_iDirty = War.GetBattleDirty();
                Redraw();

                // The time of the next stage runs already, and what he had used was forgotten with the battle.
                m_kLabTime.text = "00:00";
                m_kLabBattleCount.text = m_bJoin ? "" : m_kLabBattleCount.text;
            }

            return;
        }

        ShowState();
        TellKills();
        ShowTimeLeft();
        ShowKickOff();
        PlaceActions();
        TellRewards();
        CountInWhenAsked();
        TellWhatHappened();
        if (War.GetBattleDirty() != m_iDirty)
        {
            m_iDirty = War.GetBattleDirty();
            Redraw();
            LearnOwners();
        }
    }

    protected override void OnDestroyed() => War.onBattlePointChangeEvt -= RefreshScore;

    private static string Text<T>(T number) where T : IFormattable => number.ToString(null, CultureInfo.InvariantCulture);

    /// <summary>Counts the time of what is looked at twice a second.</summary>
    private static bool IsDue(ref float since)
    {
        since += FrameTime.Delta;
        if (since < SlowlyEvery)
        {
            return false;
        }

        since = 0;
        return true;
    }

    /// <summary>By how much the rewards of this pair's round are better than usual.</summary>
    private static string Coefficient() => Text(RewardCoefficient() / ShareBase);

    private static int RewardCoefficient()
    {
        const int Usual = (int)ShareBase;
        if (SYSGuildBattleSystem.Instance().GetGuildWarSituation() is not { season_info.round_idx: > 0 and var round } told)
        {
            return Usual;
        }

        var pair = told.pairs?.ElementAtOrDefault((int)round - 1)?.pairs?
            .Find(pair => pair.guild_info_a?.guild_id == told.guild_id || pair.guild_info_b?.guild_id == told.guild_id);
        return pair is null ? Usual : CSVGuildWarRewardCoef.Instance().CoefficientOf(
            (long)(pair.guild_info_a?.total_fighting ?? 0) + (pair.guild_info_b?.total_fighting ?? 0));
    }

    /// <summary>What depends on the stage alone.</summary>
    private void ShowStage()
    {
        var deploys = Stage == EGuildWarState.ES_Deploy;
        m_kBtnAdd.SetActive(Stage == EGuildWarState.ES_Battle && m_bJoin);
        m_kBtnGlobal.SetActive(!deploys);
        m_kScoreBar.SetActive(!deploys);
        m_kLabDeploy.Owner.SetActive(deploys);
    }

    private void ShowTimeLeft()
    {
        var left = (int)Math.Max(0, War.GetStageEndTime() - (long)UT_TimeSystem.Instance().GetServerTime());
        if (left == m_iStageLeftTime)
        {
            return;
        }

        m_iStageLeftTime = left;
        m_kLabTime.text = left < HoursShownFrom
            ? $"{left / 60:D2}:{left % 60:D2}"
            : $"{left / 3600:D2}:{left / 60 % 60:D2}:{left % 60:D2}";
    }

    private void ShowKickOff()
    {
        var left = m_iKickOffTime - (long)UT_TimeSystem.Instance().GetServerTime();
        m_kHangTip.SetActive(left >= 0);
        if (left >= 0)
        {
            m_kLabelHang.text = ConstString.LanFormat("UI_TeamBattle_Notice46", left);
        }
    }

    private void RefreshScore()
    {
        m_kLabRedScore.text = Text(War.GetPointRed());
        m_kLabBlueScore.text = Text(War.GetPointBlue());
    }

    private void Redraw()
    {
        RefreshScore();
        (m_kLabRedName.text, m_kLabBlueName.text) = (War.GetNameRed(), War.GetNameBlue());
        m_kUIResIcon.Owner.SetActive(m_bJoin);
        if (m_bJoin)
        {
            m_kLabBattleCount.text = ConstString.Lan("UI_Guild_War_Battle_Num")
                + (War.m_iMaxBattleCount - War.GetMyBattleCount());
        }
        else
        {
            m_kLabKillNum.text = ConstString.Lan("UI_GuildWar_Other1");
            m_kLabBattleCount.text = ConstString.Lan("UI_GuildWar_Other2");
        }

        m_kLabZhanliValue.OrNull()?.text = ConstString.Before("UI_CharInfContent3", PlayerData.Instance().GetReservedInt32Value(0));
        m_kLabZhanliLevel.OrNull()?.text = "";
        m_kHeadIcon = m_kHeadIcon.OrNull()
            ?? UIManager.Instance().GetPlayerAvatarIcon(m_kTexHead.Transform.Parent!.Owner).PlaceAt(_avatarPlace);
        m_kHeadIcon.OrNull()?.Owner.SetActive(true);
        m_kHeadIcon.OrNull()?.SetData(SYSPlayerAvatarIconSystem.Instance().GetSelfAvatarData());
        ShowTitle();
    }

    private void ShowTitle()
    {
        if (m_kBuffScroll.OrNull() is not { } list)
        {
            return;
        }

        list.Owner.SetActive(War.mCurGuildTitleID != 0);
        if (CSVGuildWarTitle.Instance().GetItem(War.mCurGuildTitleID) is { } title)
        {
            var lines = War.GetGuildTitleContent(title)
                .ConvertAll(static line => line with { desc = line.desc.Replace("\n", "", StringComparison.Ordinal) });
            list.ShowData(m_kBuffItem, lines);
        }
    }
}
