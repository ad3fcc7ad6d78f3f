using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A tab at the left edge.</summary>
public class UIAnchorLeftItem : Component
{
    [Layout] public UISprite m_kTexChoice;
    [Layout] public UISprite m_kTexBase;
    [Layout] public UISprite m_kSpriteBg;
    [Layout] public UILabel m_kName;
    [Layout] public SceneObject m_kExtra;
    [Layout] public SceneObject m_kTabTexParent;
    [Layout] public UILabel m_kTabLabel;

    /// <summary>Draws the red dot.</summary>
    [Layout] public UIScript script;

    [Layout] public SceneObject m_kRedPoint;

    private int m_nKey = -1;
    private string m_strName = "";
    private bool m_bOpen;
    private TabData? m_kData;

    private BoxCollider? m_kBoxCollider => Owner.Get<BoxCollider>();

    public void SetItemData(int nKey, TabData data)
    {
        (m_nKey, m_kData, m_strName, m_bOpen) = (nKey, data, data.strName ?? "", data.m_bOpen);
        ShowExtra(data.m_bShowSpecialIcon);
        m_kRedPoint.SetActive(false);
        SelectBtn(false);
        m_kSpriteBg.Sprite = data.m_nIsBig ? "icon_button05_tex" : "icon_LeftBase_tex";
        m_kTexChoice.Owner.SetActive(false);
        var hasIcon = data.strBaseIcon.Length > 0;
        m_kTexBase.Owner.SetActive(hasIcon);
        m_kTexChoice.Sprite = hasIcon ? data.strSelectIcon : "icon_LeftSelect_tex";
        m_kTexChoice.TakeOwnSize();
        if (hasIcon)
        {
            m_kTexBase.Sprite = data.strBaseIcon;
            m_kTexBase.TakeOwnSize();
        }

        Transform.LocalScale = hasIcon ? new Vector3(0.8f, 0.8f, 1) : Vector3.One;
        m_kSpriteBg.SetSize(180, hasIcon ? m_kTexChoice.height + 10 : 58);
        script.m_strParam1 = data.redPoint;
        script.UpdateParams();

        if (m_kBoxCollider.OrNull() is { } area)
        {
            area.Size = new Vector3(m_kSpriteBg.width, m_kSpriteBg.height, 0);
        }

        Owner.SetActive(true);
    }

    /// <summary>A closed tab stays grey.</summary>
    public void SelectBtn(bool selected)
    {
        if (m_bOpen)
        {
            m_kTexChoice.Owner.SetActive(selected);
        }

        var color = !m_bOpen ? ETextColor.ETC_Gray : selected ? ETextColor.ETC_ButtonYellow : ETextColor.ETC_ButtonGreen;
        m_kName.text = SYSInfoSystem.Instance().SetColor(m_strName, color);
    }

    public void Rename(string name)
    {
        m_strName = name;
        SelectBtn(m_kTexChoice.Owner.Active);
    }

    public void SetTabTex(string tex)
    {
        m_kTabTexParent.SetActive(true);
        m_kTabLabel.text = tex;
    }

    public void ShowExtra(bool show) => m_kExtra.SetActive(show);

    public TabData? GetTabData() => m_kData;

    public int GetKey() => m_nKey;
}
