using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>All guilds of the war, the strongest first.</summary>
public class UIGuildWarJoinDetail : Component
{
    private static readonly Vector3 _place = new(0, -75, 0);

    [Layout] public UILabel m_kLabNotice;

    /// <summary>Made when there is something to show.</summary>
    public UIComRank? m_kComRank;

    public int m_nSGuildListFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildJoinList);

    public void SetData() => WarLobby.War.OnReqGuildWarJoinList();

    public void InitUI()
    {
        if (WarLobby.War.GetGuildWarJoinList() is not { } guilds)
        {
            return;
        }

        m_kLabNotice.Owner.SetActive(guilds.server_guilds is not { Count: > 0 });
        if (m_kComRank == null)
        {
            m_kComRank = UIManager.Instance().GetComRankUI(Owner);
            m_kComRank.OrNull()?.Transform.LocalPosition = _place;
        }

        m_kComRank.OrNull()?.SetData(SYSGuildAndGlobleInterface.Instance().GetTopListDataForGuildWar(), default);
        Owner.SetActive(true);
    }

    protected override void OnEveryFrame()
    {
        if (PlayerData.Moved(ref m_nSGuildListFlag, DataTypeIndex.DTI_GuildJoinList))
        {
            InitUI();
        }
    }
}
