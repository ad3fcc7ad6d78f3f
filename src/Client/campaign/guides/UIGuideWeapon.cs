using Engine;
using Shared;

namespace Client;

/// <summary>Hands the first weapon to a commander with the player. It runs by itself as soon as it is loaded.</summary>
public class UIGuideWeapon : Component
{
    [Layout] public SceneObject m_kPanelMain;
    [Layout] public SceneObject m_kPanelIcon;
    [Layout] public SceneObject m_kPanelSet;
    [Layout] public SceneObject m_kPanelSelect;
    [Layout] public SceneObject m_kBtnMain;
    [Layout] public SceneObject m_kBtnIcon;
    [Layout] public SceneObject m_kBtnSet;
    [Layout] public SceneObject m_kBtnSelect;

    public int m_nCurStep;

    private UIMain? m_kUIMain;
    private UIBudui? m_kUIBudui;

    private SceneObject[] Panels => [m_kPanelMain, m_kPanelIcon, m_kPanelSet, m_kPanelSelect];

    protected override void OnCreated() => UIGuideBase.ShowOnly(Panels, 0);

    protected override void OnEveryFrame()
    {
        m_kUIMain = m_kUIMain.OrNull() ?? UIGuideBase.Find<UIMain>();
        m_kUIBudui = m_kUIBudui.OrNull() ?? UIGuideBase.Find<UIBudui>();
        UIGuideBase.PutOver(m_kBtnMain, m_kUIMain.OrNull()?.m_kBtnTroop);
        UIGuideBase.PutOver(m_kBtnIcon, m_kUIBudui.OrNull()?.m_kEquipBt.Transform.Owner);
        UIGuideBase.PutOver(m_kBtnSet, m_kUIBudui.OrNull()?.m_kBtnChangeWeapon2.Transform.Owner);
    }

    protected void OnMain() => Press(m_kUIMain, static screen => screen.GuideBudui());

    protected void OnIcon() => Press(m_kUIBudui, troops => troops.OnClickWeaponBtn(m_kBtnIcon));

    protected void OnSet() => Press(m_kUIBudui, static troops =>
    {
        troops.OnChangeWeapon(null);
        UIGuideBase.Find<UIWeaponList>()?.GuideSelect();
    });

    protected void OnTake()
    {
        UIGuideBase.Find<UIWeaponList>()?.ClickGuideFirstWeapon();
        Advance();
    }

    private void Press<T>(T? screen, Action<T> press) where T : Component
    {
        if (screen != null)
        {
            press(screen);
            Advance();
        }
    }

    private void Advance()
    {
        UIGuideBase.ShowOnly(Panels, ++m_nCurStep);
        if (m_nCurStep >= Panels.Length)
        {
            UIGuideManager.Finish(GUIDE_TYPE.GT_WEAPON);
        }
    }
}
