using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The flags that guilds have planted on a city, to gather there at a time.</summary>
public class UICupCountryNotice : Component
{
    [Layout] public UICupCountry m_kMainPanel;
    [Layout] public UICupCountryNoticeItem[] m_kItemList = [];
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kBtnConfirm;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kLabEmpty;

    public int m_nCityID;
    private CCGuildFlags? m_kCityFlag;

    public void RefreshUI(CCGuildFlags? flags)
    {
        m_kCityFlag = flags;
        foreach (var (place, row) in m_kItemList.Index())
        {
            row.SetData(m_kCityFlag?.guildFlag?.ElementAtOrDefault(place));
        }

        m_kGrid.Reposition();
        WarUI.ToStart(m_kGrid);
        m_kLabEmpty.SetActive(flags?.guildFlag is not { Count: > 0 });
    }

    public void OnMark(SceneObject go)
    {
        m_kMainPanel.OnShowSetFlagTime(m_nCityID);
        OnClose(go);
    }

    public void OnClose(SceneObject go) => Owner.SetActive(false);

    protected override void OnCreated()
    {
        UIEventListener.Get(m_kBtnConfirm).onClick = OnMark;
        UIEventListener.Get(m_kBtnClose).onClick = OnClose;
        this.Listen<CCGuildFlags?>(MessageName.MN_CC_ShowCityFlag, RefreshUI);
        m_kBtnConfirm.SetActive(
            SYSGuild.Instance().GetMemberInfo()?.member_self is { title: not (uint)EGuildTitleType.GUILD_TITLE_COMMON });
    }
}

/// <summary>A guild's flag on a city.</summary>
public class UICupCountryNoticeItem : Component
{
    [Layout] public UILabel m_kLabServer;
    [Layout] public UILabel m_kLabGuildName;
    [Layout] public UILabel m_kLabTime;
    [Layout] public UILabel m_kLabName;

    public void SetData(CCGuildFlag? flag)
    {
        Owner.SetActive(flag is not null);
        if (flag is not null)
        {
            m_kLabServer.text = SYSCupCountrySystem.Instance().GetServerName(flag.serverId);
            (m_kLabGuildName.text, m_kLabTime.text, m_kLabName.text) =
                (flag.guildName ?? "", flag.readyTime ?? "", flag.creatorName ?? "");
        }
    }
}
