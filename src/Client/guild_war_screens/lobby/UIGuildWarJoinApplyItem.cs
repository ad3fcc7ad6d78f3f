using Engine;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A guild and what it has bid, which nobody sees while bids are taken.</summary>
public class UIGuildWarJoinApplyItem : Component
{
    private const int Leaders = 4;
    private const string Gold = "[FFCC33]";

    [Layout] public UILabel m_kLabGuildName;
    [Layout] public UILabel m_kLabNum;

    public void SetData(GuildWarBidSimpleNode data, int nIndex)
    {
        var colour = data.bid_count > 0 && nIndex < Leaders ? Gold : "";
        m_kLabGuildName.text = colour + data.name;
        m_kLabNum.text = data.bid_count == 0 ? "???" : $"{colour}{data.bid_count:N0}";
        Owner.SetActive(true);
    }
}
