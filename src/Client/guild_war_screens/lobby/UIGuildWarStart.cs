using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Client.UIGuildWarStartItem;

namespace Client;

/// <summary>A guild's pair, round by round, and the way to the map on which it fights.</summary>
public class UIGuildWarStart : Component
{
    private const string FxFightPath = "Fx/UI/Guild/Fx_Fighting_001";
    private const string FxVSPath = "Fx/UI/Guild/Fx_vs_001";
    private const string Sounds = "Audio/UIAudio/GuildWar0";
    private const float TurnTakes = 0.5f;
    private const float BurnsAfter = 0.6f;
    private const float EntersAfter = 1;
    private const float WaitShowsAfter = 1;
    private const float WaitEndsAfter = 3;

    /// <summary>The clips by their places: the old round goes, the panel opens, the new round comes, and into the war.</summary>
    private const int Goes = 0, Comes = 2, Enters = 3;

    [Layout] public SceneObject m_kBtnLeft;
    [Layout] public SceneObject m_kBtnRight;
    [Layout] public UIGuildWarPlayerRank m_kPanelRank;
    [Layout] public UIPicture m_kTexRound;
    [Layout] public UIPicture m_kTexState;
    [Layout] public UILabel m_kFightTime;
    [Layout] public UILabel m_kRoundTime;

    /// <summary>Once the round is over: how it ended for the player's guild.</summary>
    [Layout] public UILabel m_kLabOutcome;

    [Layout] public SceneObject m_kBtnEnterBattle;
    [Layout] public SceneObject m_kBtnBack;
    [Layout] public SceneObject m_kBtnRank;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UIGuildWarStartItem m_kItemRed;
    [Layout] public UIGuildWarStartItem m_kItemBlue;
    [Layout] public UIGuildWarList m_kPanelList;
    [Layout] public ClipPlayer m_kAniObj;
    [Layout] public SceneObject m_kFxFireRoot;
    [Layout] public SceneObject m_kFxVSRoot;
    [Layout(Optional = true)] public SceneObject? m_kFxFire;
    [Layout(Optional = true)] public SceneObject? m_kFxVS;

    public string[] m_kArrAni = [];
    public SCGuildWarPairInfo? m_GuildWarPairNode;
    public int m_nMyGuildId;
    public uint m_nEndTime;

    /// <summary>The round that is shown, and the last of those that there are.</summary>
    public int m_nRoundNum, m_nMaxRoundNum;

    public bool m_bFightEnd;
    public bool m_bFirstOpen = true;

    private string _round = "";
    private bool _isNextNamed;

    private static int Rounds => CSVGuildWar.Instance().GetItem(0)?.nRoundCount ?? 0;

    /// <summary>The guild that has won every round of the season.</summary>
    private string? Champion => (m_GuildWarPairNode?.pairs?.ElementAtOrDefault(Rounds - 1)?.pairs ?? [])
        .SelectMany(static pair => new[] { (pair.guild_info_a, pair.rlts_a), (pair.guild_info_b, pair.rlts_b) })
        .FirstOrDefault(static guild => guild.Item2?.Sum(static won => won) == Rounds).Item1?.guild_name;

    private static bool IsOpenStage(uint stage) => stage is (uint)EGuildWarState.ES_Deploy or (uint)EGuildWarState.ES_Battle;

    public void SetData(SCGuildWarPairInfo data)
    {
        (m_GuildWarPairNode, m_nMyGuildId) = (data, (int)data.guild_id);
        m_nRoundNum = m_nMaxRoundNum = (int)(data.season_info?.round_idx ?? 0);
        if (m_nRoundNum <= 0)
        {
            return;
        }

        if ((data.pairs?.Count ?? 0) < m_nRoundNum)
        {
            DebugEx.LogError("SCGuildWarPairInfo.pairs count error");
        }
        else if (PairOf(m_nRoundNum) is not null)
        {
            Owner.SetActive(true);
            RefreshUI(m_nRoundNum);
        }
    }

    public void RefreshUI(int nRoundId)
    {
        if (PairOf(nRoundId) is not { } pair || m_GuildWarPairNode?.season_info is not { } season)
        {
            return;
        }

        StopFire();
        WarLobby.Show(m_kTexRound, WarLobby.War.GetRoundTex(nRoundId));
        m_kRoundTime.text = _round = WarLobby.TextOf(EGWTextType.EGWTT_Round, m_nRoundNum);
        var isLatest = season.stage_idx == (uint)EGuildWarState.ES_Idle && m_nRoundNum == m_nMaxRoundNum;
        _isNextNamed = isLatest && m_nMaxRoundNum < Rounds;
        if (isLatest && Champion is { } champion)
        {
            m_kRoundTime.text = ConstString.LanFormat("GuildWar_Champion", _round, champion);
        }

        if (m_bFirstOpen)
        {
            m_bFirstOpen = false;
            WarLobby.Play(AUDIO_TYPE.AT_GuildWar, Sounds + 2);
        }

        m_bFightEnd = pair is { battle_rlt_a: not 0 } or { battle_rlt_b: not 0 };
        m_kItemRed.SetData(pair.guild_info_a ?? new(), m_bFightEnd ? (int)pair.battle_rlt_a : Undecided);
        m_kItemBlue.SetData(pair.guild_info_b ?? new(), m_bFightEnd ? (int)pair.battle_rlt_b : Undecided);
        m_kLabOutcome.text = m_bFightEnd ? OutcomeOf(pair) : "";

        var isFought = !m_bFightEnd && IsOpenStage(season.stage_idx);
        m_kBtnEnterBattle.SetActive(isFought);
        if (isFought)
        {
            CallLater(nameof(Burn), BurnsAfter);
        }

        WarLobby.Show(m_kTexState,
            WarLobby.War.GetStateTexName(m_bFightEnd ? (int)EGuildWarState.ES_Idle : (int)season.stage_idx));
        m_nEndTime = season.stage_end_time;
        m_kBtnLeft.SetActive(m_nRoundNum > 1);
        m_kBtnRight.SetActive(m_nRoundNum < m_nMaxRoundNum);
    }

    public void OnUpdateFightTime()
    {
        var left = m_nEndTime - WarLobby.Now;
        var time = m_nEndTime == 0 || left <= 0 ? "" : UT_TimeSystem.GetFormatTime((ulong)left);
        m_kFightTime.text = m_bFightEnd ? "" : time;
        if (_isNextNamed && time.Length > 0)
        {
            m_kRoundTime.text = ConstString.LanFormat("GuildWar_NextRound", _round, time);
        }
    }

    /// <summary>Asks for the same pair again.</summary>
    public void AskAgain()
    {
        if (PairOf(m_nMaxRoundNum)?.guild_info_a is { } red)
        {
            WarLobby.War.OnReqGuildWarSituation((int)red.server_id, (int)red.guild_id);
        }
    }

    public void LoadFx()
    {
        if (m_kFxFire == null)
        {
            m_kFxFire = WarLobby.MakeEffect(FxFightPath, m_kFxFireRoot, false);
        }

        if (m_kFxFire != null && m_kFxVS == null)
        {
            m_kFxVS = WarLobby.MakeEffect(FxVSPath, m_kFxVSRoot, true);
        }
    }

    public void ShowFxFire(bool flag) => m_kFxFire.OrNull()?.SetActive(flag);

    public void ShowFxFire()
    {
        ShowFxFire(true);
        WarLobby.Play(AUDIO_TYPE.AT_Use_Once, Sounds + 5);
    }

    public void OnEnterBattle(SceneObject? button)
    {
        Play(Enters);
        StopFire();
        CallLater(nameof(EnterBattle), EntersAfter);
    }

    public void EnterBattle()
    {
        if (PairOf(m_nRoundNum)?.guild_info_a is { } red)
        {
            WarLobby.War.Door.WaitAt(Owner);
            WarLobby.War.GetBattleData(red.server_id, red.guild_id);
            SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)ProtocolType.SC_GUILD_WAR_INFO, WaitShowsAfter,
                WaitEndsAfter);
        }
    }

    public void OnShowGuildList(SceneObject? button) => m_kPanelList.ShowMainList();

    public void OnShowRank(SceneObject? button)
    {
        if (!m_kAniObj.IsPlaying() && PairOf(m_nRoundNum) is { guild_info_a: { } red, guild_info_b: { } blue })
        {
            m_kPanelRank.SetData(red.guild_id, blue.guild_id, (uint)m_nRoundNum);
        }
    }

    public void OnChangeRound(SceneObject? button)
    {
        var round = m_nRoundNum + (button == m_kBtnLeft ? -1 : 1);
        if (m_kAniObj.IsPlaying() || round < 1 || round > m_nMaxRoundNum)
        {
            return;
        }

        StopFire();
        changeRoundAni();
        WarLobby.Play(AUDIO_TYPE.AT_GuildWar, Sounds + 3);
        m_nRoundNum = round;
        CallLater(nameof(ChangeRound), TurnTakes);
    }

    public void changeRoundAni()
    {
        Play(Goes);
        CallLater(nameof(PlayAniDelay), TurnTakes);
    }

    public void PlayAniDelay() => Play(Comes);

    public void ChangeRound() => RefreshUI(m_nRoundNum);

    public void OnClose(SceneObject? button)
    {
        if (!m_kAniObj.IsPlaying())
        {
            UIManager.Instance().CloseUI(FULLSCREENUI.UI_Guild_War_Compition);
        }
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnEnterBattle).onClick += OnEnterBattle;
        UIEventListener.Get(m_kBtnBack).onClick += OnShowGuildList;
        UIEventListener.Get(m_kBtnRank).onClick += OnShowRank;
        UIEventListener.Get(m_kBtnLeft).onClick += OnChangeRound;
        UIEventListener.Get(m_kBtnRight).onClick += OnChangeRound;
        UIEventListener.Get(m_kBtnClose).onClick += OnClose;
        m_kArrAni = [.. m_kAniObj.States.Take(Enters + 1).Select(static clip => clip.Name)];
        LoadFx();
    }

    protected override void OnEveryFrame() => OnUpdateFightTime();

    protected override void OnSwitchedOff()
    {
        StopFire();
        CancelCalls(nameof(EnterBattle));
        m_bFirstOpen = true;
    }

    /// <summary>A guild's own pair comes first in each round.</summary>
    private GuildWarPairNode? PairOf(int round) =>
        m_GuildWarPairNode?.pairs?.ElementAtOrDefault(round - 1)?.pairs?.FirstOrDefault();

    private string OutcomeOf(GuildWarPairNode pair)
    {
        var hasWon = (pair.guild_info_a?.guild_id == m_nMyGuildId ? pair.battle_rlt_a : pair.battle_rlt_b) != 0;
        return $"{ConstString.Lan(hasWon ? "GuildWar_Won" : "GuildWar_Lost")}\n{pair.battle_score_a} : {pair.battle_score_b}";
    }

    private void Play(int clip)
    {
        if (m_kArrAni.ElementAtOrDefault(clip) is { } name)
        {
            m_kAniObj.Play(name);
        }
    }

    private void Burn() => ShowFxFire();

    /// <summary>Also one that was about to start.</summary>
    private void StopFire()
    {
        CancelCalls(nameof(Burn));
        ShowFxFire(false);
    }
}
