using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Stands in for a window that has no layout yet: a page with the window's name and a way back.</summary>
public class UIComingWindow : UIScriptBase
{
    [Layout] public UILabel m_kTitle;
    [Layout] public SceneObject m_kBtnBack;

    /// <summary>None when the manager didn't open the page.</summary>
    private FULLSCREENUI? Window => Enum.GetValues<FULLSCREENUI>().Cast<FULLSCREENUI?>().FirstOrDefault(window =>
        UIManager.Instance().GetUIObject(window!.Value) == Owner);

    /// <summary>The key of the text that names a window.</summary>
    public static string TitleKey(FULLSCREENUI window) => $"Window_{window}";

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnBack).onClick = _ => OnTitleReturn();
        if (Window is { } window)
        {
            m_kTitle.text = ConstString.Lan(TitleKey(window));
            UIManager.Instance().AddTitleToPanel(Owner, ERewardType.RT_CardSoul,
                ERewardType.RT_Junling, ERewardType.RT_Money, false)
                ?.SetTitleText(m_kTitle.text);
        }
    }

    protected void OnTitleReturn()
    {
        if (Window is { } window)
        {
            UIManager.Instance().CloseUI(window);
        }
    }
}
