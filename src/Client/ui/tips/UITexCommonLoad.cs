using Engine;
using Widgets;

namespace Client;

/// <summary>Shows a picture once it is loaded, in its own size.</summary>
public class UITexCommonLoad : Component
{
    private const float SizedFor = 6;

    [Layout] public string m_strTexName = "";
    [Layout] public UIPicture m_kTex;

    private float m_fSetDataTime;

    public void SetData(string strName)
    {
        m_kTex.Owner.SetActive(false);
        m_strTexName = strName;
        m_fSetDataTime = FrameTime.Now;
        RefreshUI();
    }

    public void RefreshUI()
    {
        if (m_strTexName.Length == 0)
        {
            return;
        }

        m_kTex.Texture = null;
        if (RenderUtility.LoadUITextureColored(m_kTex, m_strTexName, true) && m_kTex.m_bLoaded)
        {
            m_kTex.Owner.SetActive(true);
            m_kTex.TakeOwnSize();
        }
    }

    protected override void OnEveryFrame()
    {
        // Whoever places the banner may size it too; its own size wins in the end.
        if (m_fSetDataTime > 0 && FrameTime.Now - m_fSetDataTime < SizedFor && (int)FrameTime.Now % 3 == 0)
        {
            m_kTex.TakeOwnSize();
        }
    }
}
