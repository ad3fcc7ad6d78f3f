using Engine;
using Widgets;

namespace Client;

/// <summary>A "?" that opens a topic of the help.</summary>
public class UIHelpButton : Component
{
    [Layout] public int m_nTopic;

    protected override void OnFirstFrame() =>
        UIEventListener.Get(Owner).onClick = _ =>
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, m_nTopic, 0, null, null);
}
