using Engine;
using Shared;
using Widgets;
using static Shared.global_war_feed_type;

namespace Client;

/// <summary>The report of the war: what has happened, and how both sides stand.</summary>
public class UIGuildWarInfo : UIGuildWarView
{
    private const string Red = "[ff0000]";
    private const string Blue = "[7a96ff]";

    [Layout] public UIGuildWar m_kGuildWar;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UISprite m_kSlideBar;
    [Layout] public UILabel m_kGuildNameR;
    [Layout] public UILabel m_kGuildNameB;
    [Layout] public UIAtlasTypography m_kGuildScoreR;
    [Layout] public UIAtlasTypography m_kGuildScoreB;
    [Layout] public UILabel m_kGuildTroopR;
    [Layout] public UILabel m_kGuildTroopB;
    [Layout(Optional = true)] public UILabel? m_kPerGetLabL;
    [Layout(Optional = true)] public UILabel? m_kPerGetLabR;
    [Layout] public UILabel m_kContent;
    [Layout] public UIPicture uITexture;

    /// <summary>In place of news.</summary>
    [Layout] public SceneObject m_kEmpty;

    /// <summary>The seconds between two scorings, once known from a building.</summary>
    private int m_nPointSecond = -1;

    public void OnCalPoint() => WarScores.Show(m_kGuildScoreR, m_kGuildScoreB);

    public void OnBtnClose(SceneObject go) => m_kGuildWar.ShowInfoView(false);

    public void OnRefreshFeed(SceneObject go) => War.RefreshFeed();

    /// <summary>A line of the report; empty for what isn't told.</summary>
    public string _GetWarInfoText(T_BattleFeed? date)
    {
        if (date is null)
        {
            return "";
        }

        var (first, second) = date.guild_id_1 == War.GetIDRed() ? (Red, Blue) : (Blue, Red);
        var (one, other) = ($"{first}{date.name_1}[-]", $"{second}{date.name_2}[-]");

        // Rooms have no names of their own.
        string Side(string colour, string? name, uint side) =>
            $"{colour}{(War.isInGuildBattle || !string.IsNullOrEmpty(name) ? name : ConstString.Lan(side == War.GetIDRed() ? "UI_GuildWar_RedGuild" : "UI_GuildWar_BlueGuild"))}[-]";
        string City(string colour) => $"{colour}{War.GetCityName(date.extra_data)}[-]";
        var (war, earned) =
            (War.isInGuildBattle ? "UI_GuildWar_Info_" : "UI_GlobalWar_Info_", date.extra_data_1 != 0 ? "New_" : "");
        var text = (global_war_feed_type)date.op_type switch
        {
            GLOBAL_FEED_CONTINUOUS_WIN => ConstString.LanFormat($"{war}{earned}1", one, other, date.extra_data,
                date.extra_data_1),
            GLOBAL_FEED_KILL_CONTINUOUS_WIN => ConstString.LanFormat($"{war}{earned}2", one, other, other, date.extra_data_1),
            (global_war_feed_type)2 => ConstString.LanFormat("UI_GuildWar_Info_3", one,
                Side(second, date.name_2, date.guild_id_2), City(second)),
            (global_war_feed_type)3 => ConstString.LanFormat("UI_GuildWar_Info_4", Side(second, date.name_2, date.guild_id_2),
                City(second)),
            (global_war_feed_type)4 => ConstString.LanFormat("UI_GuildWar_Info_5", one, City(first)),
            (global_war_feed_type)5 => ConstString.LanFormat("UI_GuildWar_Info_6",
                Side(first, date.name_1, date.guild_id_1), City(first)),
            _ => "",
        };
        return text.Length == 0
            ? ""
            : ConstString.LanFormat("GuildWar_NewsAt",
                UT_TimeSystem.FormatTime(date.time, "HH:mm:ss"), text) + "\n";
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        UIEventListener.Get(m_kBtnClose).onClick = OnBtnClose;
        m_kContent.text = m_kGuildNameR.text = m_kGuildNameB.text = m_kGuildTroopR.text = m_kGuildTroopB.text = "";
        RenderUtility.LoadUITextureColored(uITexture, "UI/_Word/icon_record_tex", true);
    }

    protected override void OnFirstFrame()
    {
        War.onBattlePointChangeEvt += OnCalPoint;
        this.Watch(() => War.GetFeedDirty(), ShowNews);
        this.Watch(() => War.GetBattleDirty(), Redraw);
    }

    protected override void OnDestroyed() => War.onBattlePointChangeEvt -= OnCalPoint;

    private void ShowNews()
    {
        m_kContent.text = string.Concat((War.GetBattleFeed()?.feeds ?? []).Select(_GetWarInfoText));
        m_kEmpty.SetActive(m_kContent.text.Length == 0);
    }

    private void Redraw()
    {
        m_kSlideBar.Filled = WarScores.RedShare;
        (m_kGuildNameR.text, m_kGuildNameB.text) = (War.GetNameRed(), War.GetNameBlue());
        OnCalPoint();
        if (m_nPointSecond < 0)
        {
            m_nPointSecond = Enumerable.Range(1, WarSystem.m_siCityCount).Select(static id => War.RowOf(id)?.Period ?? 0)
                .FirstOrDefault(static period => period > 0, -1);
        }

        m_kPerGetLabL.OrNull()?.text = ConstString.LanFormat("UI_GuildWar_PerGetPoint", War.GetPerPointRed(), m_nPointSecond);
        m_kPerGetLabR.OrNull()?.text = ConstString.LanFormat("UI_GuildWar_PerGetPoint", War.GetPerPointBlue(), m_nPointSecond);
        m_kGuildTroopR.text = WarScores.Troops(EGuildType.EGT_RED);
        m_kGuildTroopB.text = WarScores.Troops(EGuildType.EGT_BLUE);
    }
}
