using Engine;

namespace Client;

/// <summary>
/// Shows one ground after the other, and goes after the last.
/// A red point stays over a place of the scene behind.
/// </summary>
public class UIGalleryBackdrop : UIGalleryBoard
{
    [Layout] public SceneObject[] m_kGrounds = [];
    [Layout] public SceneObject m_kPlace;
    [Layout] public AnchorTo3DPoint m_kOverScene;

    private const float Ahead = 20;

    private int _shown;

    protected override void OnReturn()
    {
        m_kGrounds[_shown].SetActive(false);
        if (++_shown < m_kGrounds.Length)
        {
            m_kGrounds[_shown].SetActive(true);
        }
        else
        {
            base.OnReturn();
        }
    }

    protected override void OnCreated()
    {
        var place = Camera.Main.OrNull()?.Transform is { } camera ? camera.Position + camera.Forward * Ahead : default;
        (m_kOverScene.m_kGos, m_kOverScene.m_kPoints) = ([m_kPlace], [place]);
    }
}
