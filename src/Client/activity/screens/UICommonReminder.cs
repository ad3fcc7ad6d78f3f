using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Reminds of the bandits of the season, and leads to them.</summary>
public class UICommonReminder : UIScriptBase
{
    [Layout] public SceneObject m_kBtnGo;
    [Layout] public UILabel m_kLabBtnText;
    [Layout] public UIPicture m_kTexBackground;
    [Layout] public UIPicture m_kTexContent;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabExplain;

    /// <summary>Null without a season.</summary>
    public CommonReminderData? m_kData;

    protected override void OnCreated() => SYSBanditSystem.Instance().SetIsNotice(true);

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnGo).onClick = _ => OnGo();
        refreshBanditInfo();
        m_kLabBtnText.text = ConstString.Lan("UI_TopTeam_ChampionGo");
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Common_Reminder);

    private void refreshBanditInfo()
    {
        if (CSVBanditTheme.Instance().GetItem(SYSBanditSystem.Instance().GetBanditInfo()?.iTheme ?? 0) is not { } theme)
        {
            return;
        }

        m_kData = new CommonReminderData
        {
            nUIType = (int)FULLSCREENUI.UI_Bandit,
            strParam1 = theme.strBacgroundPath,
            strParam2 = theme.strBossTexPath,
            strParam3 = theme.strExplain,
            strParam4 = theme.strBossName,
        };
        m_kLabTitle.text = m_kData.strParam4;
        m_kLabTitle.Owner.SetActive(false);
        m_kLabExplain.text = m_kData.strParam3;
        m_kLabExplain.Owner.SetActive(true);
        RenderUtility.LoadUITextureColored(m_kTexBackground, m_kData.strParam1, true);
        RenderUtility.LoadUITextureColored(m_kTexContent, m_kData.strParam2, true);
    }

    private void OnGo()
    {
        if (m_kData is { } data)
        {
            // First, or the main screen would go on behind the window.
            OnReturn();
            UIManager.Instance().ShowUI((FULLSCREENUI)data.nUIType, 0, 0);
        }
    }
}
