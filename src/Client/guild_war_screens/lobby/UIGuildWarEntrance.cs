using Engine;
using Shared;

namespace Client;

/// <summary>The page on which the card of the guild war stands.</summary>
public class UIGuildWarEntrance : UIScriptBase
{
    [Layout] public SceneObject m_kAnchor;

    public void OnTitleReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Guild_War);

    protected override void OnCreated() => WarLobby.AddTitle(m_kAnchor, FULLSCREENUI.UI_Guild_War);
}
