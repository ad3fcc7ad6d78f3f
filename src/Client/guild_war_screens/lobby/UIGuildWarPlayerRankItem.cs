using Engine;
using Widgets;

namespace Client;

/// <summary>A fighter in the colour of his side.</summary>
public class UIGuildWarPlayerRankItem : Component
{
    private const string Red = "[f68357]";
    private const string Blue = "[66c5fc]";

    [Layout] public UILabel m_kLabRank;
    [Layout] public UIPicture m_kTexRank;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabContribution;
    [Layout] public UILabel m_kLabWin;

    public void SetData(T_PlayerScore score, uint redGuild)
    {
        var colour = score.guild_id == redGuild ? Red : Blue;
        WarLobby.ShowRank((int)score.rank, m_kTexRank, m_kLabRank);
        m_kLabName.text = colour + score.player_name;
        m_kLabContribution.text = colour + score.round_contribution;
        m_kLabWin.text = colour + score.round_win;
    }
}
