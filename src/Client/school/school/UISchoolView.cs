using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Explains the qualities of the school's skills.</summary>
public class UISchoolView : Component
{
    [Layout] public SceneObject[] m_kListBtn;
    [Layout] public UILabel[] m_kListLab;
    [Layout] public UILabel m_kLabContent;
    [Layout] public SceneObject m_kBtnClose;

    /// <summary>From 1.</summary>
    private ESchoolQuailty m_eQuailty;

    public void OnShowDesc(SceneObject? button)
    {
        var place = Array.IndexOf(m_kListBtn, button);
        m_eQuailty = (ESchoolQuailty)(place + 1);
        m_kLabContent.text = ConstString.Lan($"UI_School_QuailtyDesc{(int)m_eQuailty}");
        foreach (var (other, tab) in m_kListBtn.Index())
        {
            tab.Get<UISprite>()?.Sprite = other == place ? "bg_TabOn_Tex" : "bg_Tab_Tex";
        }
    }

    public void OnClose() => Owner.SetActive(false);

    protected override void OnCreated()
    {
        foreach (var (place, button) in m_kListBtn.Index())
        {
            UIEventListener.Get(button).onClick = OnShowDesc;
            m_kListLab[place].text = ConstString.Lan($"UI_School_Quailty{place + 1}");
        }

        UIEventListener.Get(m_kBtnClose).onClick = _ => OnClose();
        OnShowDesc(m_kListBtn[0]);
    }
}
