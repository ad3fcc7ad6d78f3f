using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The guild's four techs: what they give at this level, and at the next.</summary>
public class UIGuildTech : UIScriptBase
{
    private static readonly (string Key, Func<CSVGuildTech.Item, string> Value)[] _techs =
    [
        ("UI_GuildTechDesc01", static row => $"{row.nResourcePercentCount}%"),
        ("UI_GuildTechDesc02", static row => $"{row.nPlunderPercentCount}%"),
        ("UI_GuildTechDesc03", static row => $"{row.nCardDecPercentCount}%"),
        ("UI_GuildTechDesc04", static row => $"{row.nJunlingValue}"),
    ];

    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public UILabel[] m_kArrLabTechName;
    [Layout] public UILabel[] m_kArrLabCurTechDesc;
    [Layout] public UILabel[] m_kArrLabNextTechDesc;

    public int m_nTechLevel;
    public int m_nTechFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildTech);

    protected override void OnFirstFrame()
    {
        GuildLook.Listen(m_kBtnClose, OnReturn);
        GuildLook.Listen(m_kBtnHelp, () => GuildLook.Help(this, UIHelp.HelpItem.HI_GuildTech));
        GuildLook.Guild.OnReqTechList();
    }

    protected override void OnEveryFrame()
    {
        if (PlayerData.Moved(ref m_nTechFlag, DataTypeIndex.DTI_GuildTech) && GuildLook.Guild.GetTechList() is { } techs)
        {
            ShowLevel((int)techs.guild_tech_level);
        }
    }

    /// <summary>Also the back key.</summary>
    protected void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Guild_Tech);

    private void ShowLevel(int level)
    {
        m_nTechLevel = level;
        if (CSVGuildTech.Instance().GetItem(level) is not { } now)
        {
            return;
        }

        var next = CSVGuildTech.Instance().GetItem(level + 1);
        foreach (var (place, (key, value)) in _techs.Index())
        {
            m_kArrLabTechName[place].text = $"{ConstString.Lan($"UI_GuildTechName0{place + 1}")} {ConstString.LanFormat("Card_Level", level)}";
            m_kArrLabCurTechDesc[place].text = GuildLook.Fact("UI_GuildTechCur", ConstString.Lan(key) + value(now));
            m_kArrLabNextTechDesc[place].text = next is null
                ? ConstString.Lan("UI_Guild_LevelTop")
                : GuildLook.Fact("UI_GuildTechNext", ConstString.Lan(key) + value(next));
        }
    }
}
