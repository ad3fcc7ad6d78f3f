using Engine;
using Widgets;

namespace Client;

/// <summary>An older agreement of the Korean edition, for layouts that still carry it.</summary>
public class UIKoreanAgreement : Component
{
    [Layout] public SceneObject m_kClose;
    [Layout] public SceneObject m_kBtnLeft;
    [Layout] public SceneObject m_kBtnRight;

    public void OnExit(SceneObject go) => GameLoop.Quit();

    public void OnShowLeftView(SceneObject go) => Device.OpenUrl(UT_IniConfigSystem.Instance().GetText("Url", "TermsOfService"));

    public void OnShowRightView(SceneObject go) => Device.OpenUrl(UT_IniConfigSystem.Instance().GetText("Url", "PrivacyPolicy"));

    protected override void OnFirstFrame() => UIEventListener.Get(m_kClose).onClick += OnExit;
}
