using System.Globalization;
using Engine;
using Widgets;

namespace Client;

/// <summary>The best fighters of the war that is on the map.</summary>
public class UIGuildWarRank : UIGuildWarView
{
    private const string Red = "[f03424]";
    private const string Blue = "[66c5fc]";

    [Layout] public UIGuildWar m_kGuildWar;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UT_UIScrollView m_kScroll;
    [Layout] public SceneObject m_kItem;
    [Layout] public CP_LabelFiller m_kTitle;
    [Layout] public UILabel m_kLabMyRank;

    /// <summary>In place of rows.</summary>
    [Layout] public SceneObject m_kEmpty;

    private static int Told =>
        PlayerData.Changes(War.isInGuildBattle ? DataTypeIndex.DTI_GuildWarKillRank : DataTypeIndex.DTI_GlobalWarKillRank);

    protected override void OnCreated()
    {
        base.OnCreated();
        this.WhenChanged(() => Told, Redraw);
        UIEventListener.Get(m_kBtnClose).onClick = _ => m_kGuildWar.ShowRankView(false);
    }

    protected override void OnFirstFrame()
    {
        string[] titles = ["UI_Arena_RankIndex", "Master", "UI_GuildWar_KillCount", War.isInGuildBattle
            ? "UI_Global_Gongxian"
            : "UI_Global_Rongyu"];
        m_kTitle.Fill([.. titles.Select(static key => ConstString.Lan(key))]);
    }

    protected override void OnSwitchedOn()
    {
        base.OnSwitchedOn();
        War.OnReqKillList(War.GetIDRed(), War.GetIDBlue(), SYSGuildBattleSystem.Instance().m_iRoundID);
    }

    private static UIRankingItemFiller.UIData RowOf(T_PlayerScore score)
    {
        var colour = score.guild_id == War.GetIDRed() ? Red : Blue;
        string Text(object? value) => string.Create(CultureInfo.InvariantCulture, $"{colour}{value}[-]");
        var name = War.isInGuildBattle
            ? score.player_name
            : $"{score.player_name}@{SYSGuildAndGlobleInterface.ServerNameOf(score.server_id)}";
        return new UIRankingItemFiller.UIData
        {
            rank = (int)score.rank,
            color = Color.White,
            bMyself = score.player_id == PlayerData.Instance().GetPlayerID(),
            labels = [Text(score.rank), Text(name), Text(score.round_win), Text($"{score.round_contribution:N0}")],
        };
    }

    private void Redraw()
    {
        if (War.GetKillRank() is not { } ranking)
        {
            return;
        }

        var rows = (ranking.PlayerScores ?? []).ConvertAll(RowOf);
        m_kEmpty.SetActive(rows.Count == 0);
        m_kScroll.SetCloneItemData(m_kItem, rows, null, null, null, null);
        m_kScroll.ResetItemsData(true);
        var own = rows.Find(static row => row.bMyself);
        m_kLabMyRank.text =
            $"[ffa17c]{ConstString.Lan("UI_RankingCurRank")}[-] [fedc6f]{(own is null ? ConstString.Lan("OutOfRank") : own.rank)}[-]";
    }
}
