using Engine;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A guild's place in the season, or a member's.</summary>
public class UIGuildWarScoreRankItem : Component
{
    [Layout] public UIPicture m_kTexRank;
    [Layout] public UILabel m_kLabRank;
    [Layout] public SceneObject m_kObjGuild;
    [Layout] public UILabel m_kLabGuildName;
    [Layout] public UILabel m_kLabGuildWin;
    [Layout] public UILabel m_kLabSelfScore;
    [Layout] public UILabel m_kLabOtherScore;
    [Layout] public SceneObject m_kObjMember;
    [Layout] public UILabel m_kLabPlayerName;
    [Layout] public UILabel m_kLabServer;
    [Layout] public UILabel m_kLabPlayerGuild;
    [Layout] public UILabel m_kLabPlayerWin;

    public void SetData(GuildWarGuildScore guild)
    {
        Show(guild.rank, isGuild: true);
        m_kLabGuildName.text = guild.guild_name ?? "";
        m_kLabGuildWin.text = Text(guild.win_count);
        m_kLabSelfScore.text = Text(guild.self_score);
        m_kLabOtherScore.text = Text(guild.opponent_score);
    }

    public void SetData(GuildWarPlayerScore member)
    {
        Show(member.rank, isGuild: false);
        m_kLabPlayerName.text = member.player_name ?? "";
        m_kLabServer.text = SYSInfoSystem.Instance().GetLocalRegionServerName((int)member.server_id);
        m_kLabPlayerGuild.text = member.guild_name ?? "";
        m_kLabPlayerWin.text = Text(member.total_win);
    }

    private static string Text(uint number) => $"{number:N0}";

    private void Show(uint rank, bool isGuild)
    {
        WarLobby.ShowRank((int)rank, m_kTexRank, m_kLabRank);
        m_kObjGuild.SetActive(isGuild);
        m_kObjMember.SetActive(!isGuild);
        Owner.SetActive(true);
    }
}
