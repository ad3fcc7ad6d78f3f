using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>The banner in its different looks.</summary>
public partial class UICommonRewardPanel1
{
    /// <summary>Lays out banner, title and picture buttons.</summary>
    public void RefreshSize()
    {
        m_kBtnJoin1 = PictureButton(m_kBtnJoin1, 0, new Vector3(310, -210, 0));
        m_kBtnJoin2 = PictureButton(m_kBtnJoin2, 1, new Vector3(310, -115, 0));
        m_kLabTitle.text = m_kData.strTitle;
        m_kTexTitle.pivot = UIWidget.Pivot.Top;
        m_kColliderTex.SetActive(false);
        switch (m_eItemType)
        {
            case ECommonRewardItemType.ECRIT_Small_2:
                PlaceBanner(562, 140, 203);
                PlaceTitle(UIWidget.Pivot.Left, new Vector3(-156, 77, 0));
                PlaceList(-112, 94);
                Clip(m_kDraggableTex, 600);
                break;
            case ECommonRewardItemType.ECRIT_Small_3:
                PlaceBanner(504, 135, 220);
                PlaceTitle(UIWidget.Pivot.Left, new Vector3(-128, 97, 0));
                PlaceList(-86, 90);
                break;
            case ECommonRewardItemType.ECRIT_Big:
                PlaceBanner(504, 135, 220);
                PlaceTitle(UIWidget.Pivot.Left, new Vector3(-128, 97, 0));
                break;
            case ECommonRewardItemType.ECRIT_Empty:
                PlaceBanner(510, 482, 220);
                break;
            case ECommonRewardItemType.ECRIT_Advertising:
                PlaceBanner(504, 135, 224);
                PlaceTitle(UIWidget.Pivot.Left, new Vector3(-125, -165, 0));
                ShowPictureButtons();
                Clip(m_kDraggableTex, 500);
                m_kColliderTex.SetActive(true);
                break;
        }

        m_kScriptTexLoad.SetData(m_kData.strTexBanner);
    }

    private static void Clip(UIDrawPanel panel, float width, float? height = null)
    {
        var region = panel.ClipArea;
        panel.ClipArea = new Vector4(region.X, region.Y, width, height ?? region.W);
    }

    private UICommonButtonIcon? PictureButton(UICommonButtonIcon? button, int place, Vector3 usual)
    {
        if (button == null)
        {
            button = UIManager.Instance().GetCommonIconButton(m_kBtParent, Vector3.Zero);
        }

        if (button != null)
        {
            button.Transform.LocalPosition = m_kRewardData is { } lead && place < lead.kListBtnPos.Count
                ? lead.kListBtnPos[place]
                : usual;
            button.Owner.SetActive(false);
        }

        return button;
    }

    private void ShowPictureButtons()
    {
        if (m_kRewardData is { m_kEventClickButton: not null, kListstrParams: [var first, ..] pictures })
        {
            m_kBtnJoin1.OrNull()?.SetStaticData(ItemEventClick, first, false);
            if (pictures.Count >= 2)
            {
                m_kBtnJoin2.OrNull()?.SetStaticData(ItemEventClick2, pictures[1], false);
            }
        }
    }

    private void PlaceBanner(int width, int height, float y)
    {
        UIManager.Instance().SetWidgetSize(m_kTexTitle.Owner, width, height);
        m_kTexTitle.Transform.LocalPosition = new Vector3(115, y, 0);
    }

    /// <param name="y">The middle of the list.</param>
    /// <param name="first">Its first row, from there.</param>
    private void PlaceList(float y, float first)
    {
        m_kGrid.Transform.LocalPosition = new Vector3(-3, first, 0);
        m_kObjRoot.Transform.LocalPosition = new Vector3(120, y, 0);
        Clip(m_kDraggable, 650, 352);
    }

    private void PlaceTitle(UIWidget.Pivot pivot, Vector3 place)
    {
        m_kLabTitle.pivot = pivot;
        m_kLabTitle.Transform.LocalPosition = place;
        m_kLabTitle.fontSize = 18;
    }
}
