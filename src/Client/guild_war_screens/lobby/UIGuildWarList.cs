using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Client.DataTypeIndex;

namespace Client;

/// <summary>
/// Who meets whom in this round of the guild war.
/// A member of a guild that fights comes straight to its own pair.
/// </summary>
public class UIGuildWarList : UIScriptBase
{
    /// <summary>How far an open drawer pushes the rows below it.</summary>
    public const float m_fItemOffset = 160;

    private const int HelpTopic = (int)UIHelp.HelpItem.HI_GuildWarRole;

    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIGuildWarListItem m_kItem;
    [Layout] public SceneObject m_kBtnReward;
    [Layout] public SceneObject m_kBtnCloseReward;
    [Layout] public SceneObject m_kBtnScore;
    [Layout] public SceneObject m_kBtnBattle;
    [Layout] public UIGuildWarScoreRank m_kPanelRank;
    [Layout] public UIGuildWarStart m_kPanelStart;
    [Layout] public UIPicture m_kTexRound;
    [Layout] public UILabel m_kLabTime;
    [Layout] public SceneObject m_kRewardPanel;
    [Layout] public SceneObject m_kPanelMainList;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnHelp;

    public readonly List<UIGuildWarListItem> m_kItemList = [];
    public SCGuildWarPairInfo? m_GuildWarPairInfo;
    public int m_nRoundNum;
    public int m_nMyGuildId;

    /// <summary>0 while the player's guild has no pair.</summary>
    public int m_nMyServerId;

    public int m_nSGuildListFlag = PlayerData.Changes(DTI_GuildInfoList);
    public int m_nSituationFlag = PlayerData.Changes(DTI_GuildWarSituation);

    private bool _follows;

    public void InitUI()
    {
        if (WarLobby.War.GetGuildWarPariInfo() is { } info)
        {
            (m_GuildWarPairInfo, m_nMyGuildId) = (info, (int)info.guild_id);
            m_kItem.Owner.SetActive(false);
            if (info.pairs is not [var round, ..])
            {
                return;
            }

            m_nRoundNum = (int)(info.season_info?.round_idx ?? 0);
            ShowPairs(round.pairs ?? []);
            if (_follows)
            {
                _follows = false;
            }
            else if (m_nMyGuildId != 0 && m_nMyServerId != 0)
            {
                WatchGame(m_nMyServerId, m_nMyGuildId);
            }
            else
            {
                ShowMainList();
            }
        }

        m_kLabTime.text = m_nRoundNum < 1
            ? ConstString.Lan("UI_GuildWar_WatchNotStart")
            : WarLobby.TextOf(EGWTextType.EGWTT_Round, m_nRoundNum);
        WarLobby.Show(m_kTexRound, WarLobby.War.GetRoundTex(m_nRoundNum));
    }

    public void ShowMainList()
    {
        m_kPanelStart.Owner.SetActive(false);
        m_kPanelMainList.SetActive(true);
        m_kItemList.FindAll(static row => row.GetHideInfo()).ForEach(static row => row.HideInfo());
    }

    /// <summary>Makes room for a row's drawer, or takes it back.</summary>
    public void ShowDetail(int nIndex, bool flag)
    {
        foreach (var row in m_kItemList.Skip(nIndex + 1).Where(static row => row.Owner.Active))
        {
            row.Transform.LocalPosition -= new Vector3(0, flag ? m_fItemOffset : -m_fItemOffset, 0);
        }
    }

    public void WatchGame(int nServerId, int nGuildId) => WarLobby.War.OnReqGuildWarSituation(nServerId, nGuildId);

    public void OnMyBattle(SceneObject? button)
    {
        if (m_nMyServerId != 0 && m_nMyGuildId != 0)
        {
            WatchGame(m_nMyServerId, m_nMyGuildId);
        }
    }

    public void OnShowRank(SceneObject? button) => m_kPanelRank.Owner.SetActive(true);

    public void OnShowReward(SceneObject? button) => m_kRewardPanel.SetActive(button == m_kBtnReward);

    public void OnClose(SceneObject? button) => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Guild_War_Compition);

    public void OnHelp(SceneObject? button) => UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, HelpTopic, 0, null, null);

    protected override void OnFirstFrame()
    {
        m_kBtnBattle.SetActive(false);
        UIEventListener.Get(m_kBtnScore).onClick += OnShowRank;
        UIEventListener.Get(m_kBtnBattle).onClick += OnMyBattle;
        UIEventListener.Get(m_kBtnReward).onClick += OnShowReward;
        UIEventListener.Get(m_kBtnCloseReward).onClick += OnShowReward;
        UIEventListener.Get(m_kBtnClose).onClick += OnClose;
        UIEventListener.Get(m_kBtnHelp).onClick += OnHelp;
        WarLobby.War.OnReqGuildWarList();
        this.WhenChanged(static () => PlayerData.Changes(DTI_GuildWarState), Follow);
    }

    protected override void OnEveryFrame()
    {
        if (PlayerData.Moved(ref m_nSGuildListFlag, DTI_GuildInfoList))
        {
            InitUI();
        }

        if (m_nSituationFlag != PlayerData.Changes(DTI_GuildWarSituation) && WarLobby.War.GetGuildWarSituation() is { } pairs)
        {
            m_nSituationFlag = PlayerData.Changes(DTI_GuildWarSituation);
            m_kPanelMainList.SetActive(false);
            m_kPanelRank.Owner.SetActive(false);
            m_kRewardPanel.SetActive(false);
            m_kPanelStart.SetData(pairs);

            // A season that has just ended has no pair to show, and an empty window would help nobody.
            if (!m_kPanelStart.Owner.Active || pairs.season_info is not { round_idx: > 0 })
            {
                ShowMainList();
            }
        }
    }

    /// <summary>The back key.</summary>
    protected void OnReturn()
    {
        if (!UIBackKey.TapFront())
        {
            OnClose(null);
        }
    }

    /// <summary>The war has gone on. Whatever is looked at goes on with it.</summary>
    private void Follow()
    {
        if (m_kPanelStart.Owner.Active)
        {
            m_kPanelStart.AskAgain();
        }
        else
        {
            _follows = true;
            WarLobby.War.OnReqGuildWarList();
        }
    }

    private void ShowPairs(List<GuildWarPairNode> pairs)
    {
        m_kItemList.FindAll(static row => row.GetHideInfo()).ForEach(static row => row.HideInfo());
        UIRows.Fill(m_kItemList, m_kItem, m_kGrid.Owner, pairs.Count,
            (row, place) => row.SetData(pairs[place], place, m_nMyGuildId));
        m_kGrid.Reposition();

        var own = pairs.SelectMany(static pair => new[] { pair.guild_info_a, pair.guild_info_b })
            .FirstOrDefault(guild => guild?.guild_id == m_nMyGuildId);
        m_nMyServerId = (int)(own?.server_id ?? 0);
        m_kBtnBattle.SetActive(own is not null);
    }
}
