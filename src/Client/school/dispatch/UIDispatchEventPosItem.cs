using Engine;
using Widgets;

namespace Client;

/// <summary>The mark over a general who has met something, with its weather.</summary>
public class UIDispatchEventPosItem : Component
{
    private const int Met = 1;

    [Layout] public UIPicture m_kIcon;

    // A page of the event names one of these by its number, from 1.
    [Layout] public SceneObject m_kFxFire;
    [Layout] public SceneObject m_kFxRain;
    [Layout] public SceneObject m_kFxFlog;

    public void SetType(int nType, int nFxType, string strEventIcon)
    {
        foreach (var (kind, effect) in new[] { m_kFxFire, m_kFxRain, m_kFxFlog }.Index())
        {
            effect.SetActive(nType == Met && kind + 1 == nFxType);
        }

        m_kIcon.Owner.SetActive(nType != 0);
        if (nType != 0)
        {
            RenderUtility.LoadUITextureColored(m_kIcon, nType == Met ? strEventIcon : "UI/Dispatch/icon_event02_tex", true);
        }
    }
}
