using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A tab of the common window.</summary>
public class UICommoneWindow1Item : Component
{
    [Layout] public UICommoneWindow1 m_kPanelMain;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabContent1;
    [Layout] public UIPicture m_kTexIcon;
    [Layout] public UIPicture m_kTexBg;
    [Layout] public UISprite m_kSpriteBg;
    [Layout] public ECommonSpriteBgType eType = ECommonSpriteBgType.ECSBT_VerticalBanner;

    /// <summary>A picture hides the face that shows which tab is chosen.</summary>
    private static readonly Color _resting = new(0.66f, 0.66f, 0.66f);

    private CommonWindowData? m_kData;

    public void SetData(CommonWindowData? data)
    {
        m_kData = data;
        if (data is null)
        {
            return;
        }

        m_kLabTitle.text = data.strName;
        m_kLabContent1.text = data.strContent;
        m_kTexIcon.Owner.SetActive(data.strIcon.Length > 0);
        RenderUtility.LoadUITextureColored(m_kTexIcon, data.strIcon, true);
        if (eType == ECommonSpriteBgType.ECSBT_VerticalBanner)
        {
            LayOutNarrow(data);
        }
        else if (eType == ECommonSpriteBgType.ECSBT_HorizontalBanner)
        {
            LayOutWide(data);
        }

        Owner.SetActive(true);
        var isChosen = data.nId == m_kPanelMain.GetSelectId();
        m_kSpriteBg.Sprite = SYSInfoSystem.Instance().GetCommonSpriteBgName(eType, isChosen);
        m_kTexBg.color = isChosen ? Color.White : _resting;
        UIPromptManager.BindPromptForButton(Owner, data.bShowPrompt, false);
    }

    protected internal void OnClick()
    {
        if (m_kData is not null)
        {
            m_kPanelMain.SetChoiceBanner(m_kData.nId);
        }
    }

    private void LayOutNarrow(CommonWindowData data)
    {
        m_kLabContent1.Owner.SetActive(false);
        var hasIcon = data.strIcon.Length > 0;
        Place(m_kLabTitle, hasIcon ? UIWidget.Pivot.Left : UIWidget.Pivot.Center, hasIcon ? -26 : -5, -3, 24);
        m_kTexIcon.Transform.LocalPosition = new Vector3(-51, -2, 0);
    }

    private void LayOutWide(CommonWindowData data)
    {
        if (data.strIcon.Length == 0)
        {
            Place(m_kLabTitle, UIWidget.Pivot.Center, 0, data.strContent.Length > 0 ? 10 : 0, 24);
            Place(m_kLabContent1, UIWidget.Pivot.Center, 0, -21, 18);
            (m_kLabTitle.width, m_kLabContent1.width) = (200, 130);
        }

        m_kTexBg.Owner.SetActive(data.strTexBg.Length > 0);
        if (data.strTexBg.Length > 0)
        {
            if (RenderUtility.LoadUITextureColored(m_kTexBg, data.strTexBg, true))
            {
                m_kTexBg.TakeOwnSize();
            }

            Place(m_kLabTitle, UIWidget.Pivot.Left, -90, 0, m_kLabTitle.fontSize);
            Place(m_kLabContent1, UIWidget.Pivot.Left, -90, -25, m_kLabContent1.fontSize);
            (m_kLabTitle.width, m_kLabContent1.width) = (192, 180);
        }
    }

    private static void Place(UILabel label, UIWidget.Pivot pivot, float x, float y, int fontSize)
    {
        label.pivot = pivot;
        label.Transform.LocalPosition = new Vector3(x, y, 0);
        label.fontSize = fontSize;
    }
}
