using Engine;
using Widgets;

namespace Client;

/// <summary>Who has fought best in one round of a pair.</summary>
public class UIGuildWarPlayerRank : Component
{
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIGuildWarPlayerRankItem m_kItem;
    [Layout] public UILabel m_kLabMyRank;
    [Layout] public SceneObject m_kBtnClose;

    /// <summary>In place of rows.</summary>
    [Layout] public SceneObject m_kEmpty;

    public readonly List<UIGuildWarPlayerRankItem> m_kItemList = [];
    public uint m_nRedGuild;
    public int m_nDirty = PlayerData.Changes(DataTypeIndex.DTI_GuildWarKillRank);

    public void SetData(uint guildA, uint guildB, uint round)
    {
        m_nRedGuild = guildA;

        // Otherwise, after a war of rooms, that war would be asked.
        var war = SYSGuildAndGlobleInterface.Instance();
        war.isInGuildBattle = true;
        war.OnReqKillList(guildA, guildB, round);
        Owner.SetActive(true);
    }

    protected override void OnFirstFrame() => UIEventListener.Get(m_kBtnClose).onClick += _ => Owner.SetActive(false);

    protected override void OnEveryFrame()
    {
        if (PlayerData.Moved(ref m_nDirty, DataTypeIndex.DTI_GuildWarKillRank) && WarLobby.War.PlayerRankInfo is { } ranking)
        {
            Redraw(ranking);
        }
    }

    private void Redraw(T_PlayerRanking ranking)
    {
        var scores = ranking.PlayerScores ?? [];
        m_kItem.Owner.SetActive(false);
        m_kEmpty.SetActive(scores.Count == 0);
        UIRows.Fill(m_kItemList, m_kItem, m_kGrid.Owner, scores.Count, (row, place) => row.SetData(scores[place], m_nRedGuild));
        m_kLabMyRank.text = scores.Find(score => score.player_id == ranking.player_id) is { } own
            ? $"{ConstString.Lan("ArenaInRank")} {own.rank}"
            : "";
        m_kGrid.Reposition();
    }
}
