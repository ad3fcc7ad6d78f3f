using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The bids for the guild war on one page, and all guilds that take part on another.</summary>
public class UIGuildWarJoinBase : UIScriptBase
{
    [Layout] public SceneObject m_kBtnJoin;
    [Layout] public SceneObject m_kBtnDetail;
    [Layout] public UISprite m_kSprJoinBg;
    [Layout] public UISprite m_kSprDetailBg;
    [Layout] public UIGuildWarJoinApply m_kPanelJoin;
    [Layout] public UIGuildWarJoinDetail m_kPanelDetail;
    [Layout] public SceneObject m_kAnchor;

    public void OnChangePanel(SceneObject? button)
    {
        var showsBids = button == m_kBtnJoin;
        if (!showsBids)
        {
            m_kPanelDetail.SetData();
        }

        m_kPanelJoin.Owner.SetActive(showsBids);
        m_kPanelDetail.Owner.SetActive(!showsBids);
        m_kSprJoinBg.Sprite = showsBids ? WarLobby.ChosenTab : WarLobby.PlainTab;
        m_kSprDetailBg.Sprite = showsBids ? WarLobby.PlainTab : WarLobby.ChosenTab;
    }

    public void OnTitleReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Guild_War_Join);

    protected override void OnFirstFrame()
    {
        WarLobby.AddTitle(m_kAnchor, FULLSCREENUI.UI_Guild_War_Join);
        m_kPanelJoin.Owner.SetActive(true);
        m_kPanelDetail.Owner.SetActive(false);
        m_kSprJoinBg.Sprite = WarLobby.ChosenTab;
        UIEventListener.Get(m_kBtnJoin).onClick += OnChangePanel;
        UIEventListener.Get(m_kBtnDetail).onClick += OnChangePanel;
    }
}
