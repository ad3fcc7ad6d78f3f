using Engine;
using Shared;
using Widgets;
using static Client.DataTypeIndex;
using static Client.EGuildWarState;

namespace Client;

/// <summary>The card of the guild war: what it is called, how it stands, who may join, and the doors that are open.</summary>
public class UIGuildWarItem : Component
{
    private const string FxPath = "Fx/UI/Guild/Fx_Ui_sishengshiJiYun";
    private const float BlinksFirst = 2;
    private const float BlinksEvery = 4;
    private const float BesideTheOther = -82;

    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabState;
    [Layout] public UILabel m_kLabCondition;
    [Layout] public SceneObject m_kBtnEnterBattle;
    [Layout] public SceneObject m_kBtnJoin;
    [Layout] public UILabel m_kLabJoin;
    [Layout] public UILabel m_kLabEnter;
    [Layout] public SceneObject m_kFxRoot;
    [Layout(Optional = true)] public SceneObject? m_kFxBtn;

    public void SetState(EGuildWarState eState, int nRound)
    {
        m_kLabState.text = SYSGuildBattleSystem.StateText(eState);
        m_kLabEnter.text = ConstString.Lan(eState == ES_Idle ? "GuildWar_Results" : "GuildWar_ToField");
        switch (eState)
        {
            case ES_Bid:
                m_kLabJoin.text = ConstString.Lan("UI_GuildWar_ConfirmBtn");
                if (SYSGuild.Instance().OnGetGuildBaseInfo()?.guild_info is { } guild)
                {
                    Offer(CheckCondition((int)guild.level, (int)guild.mem_count), false);
                }

                break;
            case ES_Deploy or ES_Battle:
                m_kLabJoin.text = ConstString.Lan("UI_GuildWar_ConfirmBtn01");
                Offer(true, true);
                break;
            case ES_Idle:
                m_kLabJoin.text = ConstString.Lan("UI_GuildWar_ConfirmBtn");
                Offer(nRound >= 1, nRound >= 1);
                break;
            case ES_Peace:
                Offer(false, false);
                m_kFxBtn.OrNull()?.SetActive(false);
                break;
        }
    }

    /// <summary>A guild of that level, with that many members, may bid.</summary>
    public bool CheckCondition(int nLevel, int nNum) =>
        CSVGuildWar.Instance().GetItem(UT_IniConfigSystem.Instance().GetIntValue("Misc", "RegionID", 0)) is { } rules
        && nLevel >= rules.nMinlevel && nNum >= rules.nMincount;

    /// <summary>Restarts the effect.</summary>
    public void ShowFx()
    {
        m_kFxBtn.OrNull()?.SetActive(false);
        m_kFxBtn.OrNull()?.SetActive(true);
    }

    public void OnJoin(SceneObject? button) => Open(FULLSCREENUI.UI_Guild_War_Join);

    public void OnEnterBattle(SceneObject? button) => Open(FULLSCREENUI.UI_Guild_War_Compition);

    protected override void OnCreated()
    {
        this.WhenChanged(() => PlayerData.Changes(DTI_GuildWarState), ShowSeason);
        if (m_kFxBtn == null)
        {
            m_kFxBtn = WarLobby.MakeEffect(FxPath, m_kFxRoot, false);
        }
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnJoin).onClick += OnJoin;
        UIEventListener.Get(m_kBtnEnterBattle).onClick += OnEnterBattle;
        Offer(false, false);
        WarLobby.War.OnReqGuildWarState();
        m_kLabTitle.text = ConstString.LanFormat("UI_GuildWar_Title", WarLobby.TextOf(EGWTextType.EGWTT_Title, 0));
        if (CSVGuildWar.Instance().GetItem(0) is { } rules)
        {
            m_kLabCondition.text = ConstString.LanFormat("UI_GuildWar_JoinContidition", rules.nMinlevel, rules.nMincount);
        }
    }

    private static void Open(FULLSCREENUI window)
    {
        var windows = UIManager.Instance();
        if (windows.ShowUI(window, 0, 0) is { } opened)
        {
            windows.SetDepth(opened, windows.GetDepth(opened) + 1);
        }
    }

    /// <summary>The effect calls to a fight, so it plays only while there is a way to one.</summary>
    private void ShowSeason()
    {
        if (WarLobby.War.GetGuildWarStage()?.season_info is { in_guild_war: not 0 } season)
        {
            SetState((EGuildWarState)season.stage_idx, (int)season.round_idx);
        }
        else
        {
            SetState(ES_Peace, 0);
        }
    }

    private void Offer(bool join, bool enter)
    {
        m_kBtnJoin.SetActive(join);
        m_kBtnEnterBattle.SetActive(enter);
        m_kBtnJoin.Transform.LocalPosition = m_kBtnJoin.Transform.LocalPosition with { X = enter ? BesideTheOther : 0 };
        CancelCalls(nameof(ShowFx));
        if (enter)
        {
            CallEvery(nameof(ShowFx), BlinksFirst, BlinksEvery);
        }
    }
}
