using Engine;

namespace Client;

/// <summary>Covers what lies outside the designed picture. The side bars show only beside a cut-out.</summary>
public class UIFullScreenBlack : Component
{
    [Layout] public SceneObject m_kBase;
    [Layout] public SceneObject m_kObjLeft;
    [Layout] public SceneObject m_kObjRight;

    public void ShowBase(bool bShow) => m_kBase.OrNull()?.SetActive(bShow);

    protected override void OnCreated()
    {
        m_kObjLeft.OrNull()?.SetActive(UISafeAreaControl.SafeArea_On);
        m_kObjRight.OrNull()?.SetActive(UISafeAreaControl.SafeArea_On);
        View.Resized += Reconsider;
    }

    protected override void OnDestroyed() => View.Resized -= Reconsider;

    /// <summary>
    /// On a wide screen the frame stays on in a city, out of sight;
    /// a window that is made higher must not bring it over the streets.
    /// </summary>
    private static void Reconsider()
    {
        if (Game.Instance().OrNull() is { } game && SYSSceneHelp.Instance().IsInCityScene(game.GetCurScene()))
        {
            UIManager.Instance().ControlFullScreenBlackFrame();
        }
    }
}
