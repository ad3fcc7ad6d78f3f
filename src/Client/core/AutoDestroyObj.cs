using Engine;

namespace Client;

/// <summary>Destroys a scene object after a number of frames.</summary>
public class AutoDestroyObj : Component
{
    [Layout] public SceneObject m_kMainObj;
    [Layout] public int m_nDelayTime;
    private int nCount;

    protected override void OnEveryFrame()
    {
        if (nCount >= m_nDelayTime)
        {
            Scenes.Destroy(m_kMainObj);
        }
        else
        {
            nCount++;
        }
    }
}
