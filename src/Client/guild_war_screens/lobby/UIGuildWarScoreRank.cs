using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Client.DataTypeIndex;

namespace Client;

/// <summary>How all guilds and their members stand in this season.</summary>
public class UIGuildWarScoreRank : Component
{
    private const int TabWidth = 200;
    private const int ChosenRises = 10;

    [Layout] public UIGuildWarScoreRankItem m_kItem;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kBtnClose;

    /// <summary>Guilds, then members.</summary>
    [Layout] public SceneObject[] m_kBtnTabs;

    [Layout] public SpringPanel m_kSpring;
    [Layout] public SceneObject m_kTitleGuild;
    [Layout] public SceneObject m_kTitleMember;
    [Layout] public UILabel m_kLabMyRank;

    /// <summary>In place of rows.</summary>
    [Layout] public SceneObject m_kEmpty;

    public readonly List<UIGuildWarScoreRankItem> m_kItemList = [];
    public int m_nGuildFlag = PlayerData.Changes(DTI_GuildAllGuildRank);
    public int m_nMemberFlag = PlayerData.Changes(DTI_GuildPlayerRank);

    private List<GuildWarGuildScore> _guilds = [];
    private List<GuildWarPlayerScore> _members = [];

    public void ShowTab(int tab)
    {
        foreach (var (place, button) in m_kBtnTabs.Index())
        {
            button.Transform.LocalPosition = button.Transform.LocalPosition with { Y = place == tab ? ChosenRises : 0 };
            button.Get<UISprite>()?.Sprite = place == tab ? WarLobby.ChosenTab : WarLobby.PlainTab;
        }

        m_kTitleGuild.SetActive(tab == 0);
        m_kTitleMember.SetActive(tab != 0);
        m_kItem.Owner.SetActive(false);
        m_kEmpty.SetActive((tab == 0 ? _guilds.Count : _members.Count) == 0);
        int own;
        if (tab == 0)
        {
            UIRows.Fill(m_kItemList, m_kItem, m_kGrid.Owner, _guilds.Count, (row, place) => row.SetData(_guilds[place]));
            own = SYSGuild.Instance().OnGetGuildBaseInfo()?.guild_info is { } guild
                ? _guilds.FindIndex(score => score.guild_id == guild.id)
                : -1;
        }
        else
        {
            UIRows.Fill(m_kItemList, m_kItem, m_kGrid.Owner, _members.Count, (row, place) => row.SetData(_members[place]));
            own = _members.FindIndex(static score => score.player_id == PlayerData.Instance().GetPlayerID());
        }

        var caption = ConstString.Lan("ArenaNowRanking");
        m_kLabMyRank.text = own < 0 ? ConstString.Lan("OutOfRank")
            : tab == 0 ? $"[ffa17c]{caption}[-] {own + 1}"
            : $"{caption} {own + 1}";
        m_kGrid.Reposition();
    }

    protected override void OnFirstFrame()
    {
        m_kItem.Owner.SetActive(false);
        WarLobby.War.OnReqAllGuildList();
        WarLobby.War.OnReqPlayerList();
        UIEventListener.Get(m_kBtnClose).onClick += _ => Owner.SetActive(false);
        foreach (var (place, button) in m_kBtnTabs.Index())
        {
            UIEventListener.Get(button).onClick += _ => Choose(place);
        }
    }

    protected override void OnEveryFrame()
    {
        var (guilds, members) = (PlayerData.Changes(DTI_GuildAllGuildRank), PlayerData.Changes(DTI_GuildPlayerRank));
        if (guilds != m_nGuildFlag && members != m_nMemberFlag)
        {
            (m_nGuildFlag, m_nMemberFlag) = (guilds, members);
            _guilds = WarLobby.War.GetGuildRanking()?.GuildScores ?? [];
            _members = WarLobby.War.GetPlayerRanking()?.PlayerScores ?? [];
            ShowTab(0);
        }
    }

    private void Choose(int tab)
    {
        (m_kSpring.target, m_kSpring.Enabled) = (new Vector3(-TabWidth * tab, 0, 0), true);
        ShowTab(tab);
    }
}
