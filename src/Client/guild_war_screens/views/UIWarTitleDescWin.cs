using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Tells which building gives which title, and what each title does.</summary>
public class UIWarTitleDescWin : Component
{
    [Layout] public UILabel m_kLabDesc;
    [Layout] public ListContainerView m_kBuildings;
    [Layout] public SceneObject m_kBtnClose;

    /// <summary>Several buildings give the same title, some of them beyond the river; one row is enough for them.</summary>
    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnClose).onClick = _ => Owner.SetActive(false);
        m_kLabDesc.text = ConstString.Lan("UI_GuildWar_TtitleDescContent");
        var war = SYSGuildAndGlobleInterface.Instance();
        m_kBuildings.SetDatas(Enumerable.Range(1, WarSystem.m_siCityCount).Select(war.RowOf).OfType<WarBuilding>()
            .DistinctBy(static building => building.Title).Reverse(), true);
    }
}

/// <summary>A building and the title that it gives.</summary>
public class UIWarTitleDescWinItem : UIDragBaseItem
{
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public ListContainerView m_kBuffs;
    [Layout] public UISprite m_kSprBg;
    [Layout] public int originalHeight = 105;
    [Layout] public int perBuffItemHeight = 55;

    public override void RefreshData()
    {
        var building = Data as WarBuilding;
        var title = CSVGuildWarTitle.Instance().GetItem(building?.Title ?? 0);
        m_kLabName.text = ConstString.Lan("UI_GuildWar_Tip001") + building?.Name;
        m_kLabTitle.text = title is null
            ? ConstString.Lan("UI_GuildWar_NoTitle")
            : ConstString.Lan("UI_GuildWar_Tip002") + title.strTitleName;
        var lines = SYSGuildAndGlobleInterface.Instance().GetGuildTitleContent(title);
        m_kBuffs.SetDatas(lines, true);
        m_kSprBg.SetSize(m_kSprBg.width, originalHeight + (perBuffItemHeight * Math.Max(0, lines.Count - 1)));
    }
}

/// <summary>One thing that a title does.</summary>
public class UIWarTitleDescBuffItem : UIDragBaseItem
{
    [Layout(Optional = true)] public UILabel? m_kLabDesc;
    [Layout(Optional = true)] public UISprite? m_kIcon;

    public override void RefreshData()
    {
        if (Data is GuildWarTitleLiteModel line)
        {
            m_kLabDesc.OrNull()?.text = line.desc;
            m_kIcon.OrNull()?.Sprite = line.iconName;
        }
    }
}
