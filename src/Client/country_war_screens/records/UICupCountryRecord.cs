using Engine;
using Widgets;

namespace Client;

/// <summary>The season so far: how the map changed, and the player's own battles.</summary>
public class UICupCountryRecord : Component
{
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnReplay;
    [Layout] public SceneObject m_kBtnRecord;
    [Layout] public UISituationReplay m_kPanelReplay;
    [Layout] public UICupCountryFightResult m_kPanelResult;

    // Each stands on the tab that can be chosen.
    [Layout] public SceneObject m_kObjReplay;
    [Layout] public SceneObject m_kObjRecord;

    public void OnChangePanel(SceneObject tab)
    {
        var showsReplay = tab == m_kBtnReplay;
        m_kPanelReplay.Owner.SetActive(showsReplay);
        m_kPanelResult.Owner.SetActive(!showsReplay);
        m_kObjReplay.SetActive(!showsReplay);
        m_kObjRecord.SetActive(showsReplay);
        if (!showsReplay)
        {
            m_kPanelResult.SetData();
        }
    }

    public void OnClose(SceneObject go) => Owner.SetActive(false);

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnReplay).onClick = OnChangePanel;
        UIEventListener.Get(m_kBtnRecord).onClick = OnChangePanel;
        UIEventListener.Get(m_kBtnClose).onClick = OnClose;
        OnChangePanel(m_kBtnReplay);
    }
}
