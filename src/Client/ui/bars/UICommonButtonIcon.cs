using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A button that is just a picture.</summary>
public class UICommonButtonIcon : Component
{
    public OnClickButton? m_kEventClickButton;
    [Layout] public UIPicture m_kTexIcon;
    [Layout(Optional = true)] public SceneObject? m_kFx;
    public bool m_bFxFlag;

    private BoxCollider? m_kCollider => Owner.Get<BoxCollider>();

    public delegate void OnClickButton();

    public void SetStaticData(OnClickButton? kFunClick, string strTexIcon, bool bFxFlag)
    {
        (m_kEventClickButton, m_bFxFlag) = (kFunClick, bFxFlag);
        if (RenderUtility.LoadUITextureColored(m_kTexIcon, strTexIcon, true))
        {
            m_kTexIcon.TakeOwnSize();
        }

        m_kCollider!.Size = new Vector3(m_kTexIcon.width, m_kTexIcon.height, 1);
        Owner.SetActive(true);
    }

    /// <summary>Only the colour: a grey one still answers taps.</summary>
    public void SetEnable(bool bFlag) => m_kTexIcon.color = bFlag ? Color.White : new Color(0.5f, 0.5f, 0.5f);

    public void SetFxShow(bool bShow) => m_kFx.OrNull()?.SetActive(bShow);

    protected internal void OnClick() => m_kEventClickButton?.Invoke();
}
