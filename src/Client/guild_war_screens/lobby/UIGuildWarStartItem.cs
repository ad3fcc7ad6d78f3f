using Engine;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>One side of a pair. A guild that has lost turns black.</summary>
public class UIGuildWarStartItem : Component
{
    public enum ECamp
    {
        EC_Red = 0,
        EC_Blue = 1,
    }

    /// <summary>In place of a result while the round is open.</summary>
    public const int Undecided = -1;

    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabServer;
    [Layout] public UILabel m_kLabRank;
    [Layout] public UILabel m_kLabLevel;
    [Layout] public UILabel m_kLabZhanli;
    [Layout] public UIPicture m_kTexBg;
    [Layout] public UIPicture m_kTexCity;
    [Layout] public ECamp m_eType;

    public void SetData(GuildWarGuildSimpleInfo node, int win)
    {
        m_kLabName.text = node.guild_name ?? "";
        m_kLabServer.text = Fact("UI_GuildWar_Server", SYSInfoSystem.Instance().GetLocalRegionServerName((int)node.server_id));
        m_kLabRank.text = Fact("UI_GuildWar_Rank", node.rank);
        m_kLabLevel.text = Fact("UI_GuildWar_Level", node.level);
        m_kLabZhanli.text = Fact("YellowBattleTotalZhanli", node.total_fighting);
        var (ground, city) = win == 0 ? ("black02", "blackguild02")
            : m_eType == ECamp.EC_Blue ? ("blue", "blueguild")
            : ("red", "redguild");
        WarLobby.Show(m_kTexBg, $"UI/GuildWar/bg_{ground}_tex");
        WarLobby.Show(m_kTexCity, $"UI/GuildWar/bg_{city}_tex");
    }

    private static string Fact(string key, object value) => TextFormat.Fill("[fedc6f]{0}[-]{1}", ConstString.Lan(key), value);
}
