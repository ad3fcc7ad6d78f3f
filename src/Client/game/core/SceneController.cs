using Engine;

namespace Client;

/// <summary>Counts the time in the start scene once it was started.</summary>
public class SceneController : Component
{
    public bool m_bStart;
    public float m_fTime;

    protected override void OnEveryFrame()
    {
        if (m_bStart)
        {
            m_fTime += FrameTime.Delta;
        }
    }
}
