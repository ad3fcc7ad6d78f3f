using System.Numerics;
using Engine;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>Two guilds that meet. A tap opens a drawer with more about them.</summary>
public class UIGuildWarListItem : Component
{
    private const float QuarterTurn = MathF.PI / 2;

    [Layout] public UILabel m_kLabNameA;
    [Layout] public UILabel m_kLabRankA;
    [Layout] public UILabel m_kLabScoreA;
    [Layout] public UILabel m_kLabLevelA;
    [Layout] public UILabel m_kLabZhanliA;
    [Layout] public UILabel m_kLabMemberA;
    [Layout] public UILabel m_kLabNameB;
    [Layout] public UILabel m_kLabRankB;
    [Layout] public UILabel m_kLabScoreB;
    [Layout] public UILabel m_kLabLevelB;
    [Layout] public UILabel m_kLabZhanliB;
    [Layout] public UILabel m_kLabMemberB;
    [Layout] public UIGuildWarList m_kGuildWarList;
    [Layout] public SceneObject m_kInfo;
    [Layout] public SceneObject m_kBtnWatch;
    [Layout] public UILabel m_kLabWatch;
    [Layout] public SceneObject m_kIcon;
    [Layout] public UIPicture[] m_kTexRecordListA;
    [Layout] public UIPicture[] m_kTexRecordListB;

    public GuildWarPairNode? m_node;
    public GuildWarPairNode? m_GuildData;
    public int m_nMyGuild;
    public int m_nIndex;

    private bool IsOwn =>
        m_nMyGuild != 0 && (m_node?.guild_info_a?.guild_id == m_nMyGuild || m_node?.guild_info_b?.guild_id == m_nMyGuild);

    private bool HasScore => m_node is { battle_score_a: not 0 } or { battle_score_b: not 0 };

    public void SetData(GuildWarPairNode data, int nIndex, int nMyGuildID)
    {
        (m_node, m_GuildData, m_nIndex, m_nMyGuild) = (data, data, nIndex, nMyGuildID);
        var (red, blue) = (data.guild_info_a ?? new(), data.guild_info_b ?? new());
        (m_kLabNameA.text, m_kLabNameB.text) = (NameOf(red), NameOf(blue));
        Show(red, m_kLabRankA, m_kLabLevelA, m_kLabZhanliA, m_kLabMemberA);
        Show(blue, m_kLabRankB, m_kLabLevelB, m_kLabZhanliB, m_kLabMemberB);
        m_kLabScoreA.text = HasScore ? Text(data.battle_score_a) : "";
        m_kLabScoreB.text = HasScore ? Text(data.battle_score_b) : "";
        if (data is { rlts_a: { } resultsOfRed, rlts_b: { } resultsOfBlue })
        {
            ShowResults(m_kTexRecordListA, resultsOfRed);
            ShowResults(m_kTexRecordListB, resultsOfBlue);
        }

        m_kLabWatch.text = ConstString.Lan(IsOwn ? "UI_GuildWar_JoinBattle" : "UI_GuildWar_WatchBattle");
        m_kBtnWatch.SetActive(IsOwn);
        Owner.SetActive(true);
    }

    public void OnClick()
    {
        if (GetHideInfo())
        {
            HideInfo();
        }
        else
        {
            Slide(true);
        }
    }

    public void HideInfo() => Slide(false);

    /// <summary>The drawer is open.</summary>
    public bool GetHideInfo() => m_kInfo.Active;

    public void OnWatchFight(SceneObject? button)
    {
        if ((HasScore || IsOwn) && m_node?.guild_info_a is { } red)
        {
            m_kGuildWarList.WatchGame((int)red.server_id, (int)red.guild_id);
        }
        else
        {
            SYSInfoSystem.ToastKey("UI_GuildWar_WatchNotStart");
        }
    }

    protected override void OnFirstFrame() => UIEventListener.Get(m_kBtnWatch).onClick += OnWatchFight;

    private static string Text(uint number) => $"{number:N0}";

    private static string NameOf(GuildWarGuildSimpleInfo guild) => ConstString.LanFormat("GuildWar_GuildOfServer",
        guild.guild_name ?? "", SYSInfoSystem.Instance().GetLocalRegionServerName((int)guild.server_id));

    private static void Show(GuildWarGuildSimpleInfo guild, UILabel rank, UILabel level, UILabel power, UILabel members) =>
        (rank.text, level.text, power.text, members.text) =
            (Text(guild.rank), Text(guild.level), StringHelper.NumberSpilt(guild.total_fighting), Text(guild.mem_count));

    private static void ShowResults(UIPicture[] marks, List<uint> results)
    {
        foreach (var (round, mark) in marks.Index())
        {
            mark.Owner.SetActive(round < results.Count);
            if (round < results.Count)
            {
                WarLobby.Show(mark, results[round] != 0 ? "UI/GuildWar/icon_win_tex" : "UI/GuildWar/icon_lose_tex");
            }
        }
    }

    private void Slide(bool open)
    {
        m_kGuildWarList.ShowDetail(m_nIndex, open);
        m_kInfo.SetActive(open);
        m_kIcon.Transform.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitZ, open ? QuarterTurn : -QuarterTurn);

        // The last row's drawer opens below the list's end.
        var list = Owner.GetAbove<UIScrollArea>()!;
        if (open && list.NeedsMove(1) && m_kGuildWarList.m_kItemList.FindLast(static row => row.Owner.Active) == this)
        {
            list.ResetPositionToBottom();
        }
        else if (!open)
        {
            list.KeepInside(false);
        }
    }
}
