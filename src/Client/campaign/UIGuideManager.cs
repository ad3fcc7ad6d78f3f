using Engine;

namespace Client;

/// <summary>Leads through the tutorial's steps.</summary>
public class UIGuideManager : Component
{
    public bool m_bRunning;

    public delegate void FinishGuide();

    public event FinishGuide? m_kFinishGuide;

    public void Show(int eGuideType, SceneObject? kParent)
    {
        Unfinished.Request();
        m_kFinishGuide?.Invoke();
    }

    public int GetUIGuildType() => -1;

    public void Close()
    {
    }
}
