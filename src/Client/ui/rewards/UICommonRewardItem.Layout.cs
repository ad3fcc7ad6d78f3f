using System.Numerics;
using Widgets;

namespace Client;

/// <summary>Where the parts of the row stand in its different looks.</summary>
public partial class UICommonRewardItem
{
    private sealed record Look(Vector3 Grid, int Cell, Vector2 Background, Vector2 Progress, Vector2 Fill, Vector3? FillAt,
        Vector3 Button, Vector3 Text, Vector3 Notice);

    private static readonly Dictionary<ECommonRewardItemType, Look> _looks = new()
    {
        [ECommonRewardItemType.ECRIT_Small_1] = new(new(-260, -5, 0), 75, new(643, 135), new(627, 32), default, null,
            new(230, -5, 0), new(-273, 55, 0), new(278, 39, 0)),
        [ECommonRewardItemType.ECRIT_Small_2] = new(new(-235, -5, 0), 70, new(570, 135), new(559, 32), new(556, 29),
            new(-278, 3.3f, 0), new(211, -5, 0), new(-260, 55, 0), new(249, 39, 0)),
        [ECommonRewardItemType.ECRIT_Small_3] = new(new(-200, -5, 0), 70, new(505, 135), new(490, 32), new(489, 29),
            new(-244, 3.3f, 0), new(175, -5, 0), new(-220, 55, 0), new(210, 39, 0)),
        [ECommonRewardItemType.ECRIT_Big] = new(new(0, -75, 0), 0, new(510, 338), new(501, 32), new(497, 29), new(-249, 3.3f, 0),
            new(0, -185, 0), new(-230, 55, 0), new(210, 39, 0)),
    };

    /// <summary>Answers the button's place.</summary>
    private Vector3 LayOut()
    {
        m_kGrid.pivot = m_eItemType is ECommonRewardItemType.ECRIT_Big or ECommonRewardItemType.ECRIT_Empty
            ? UIWidget.Pivot.Center
            : UIWidget.Pivot.TopLeft;
        if (_looks.TryGetValue(m_eItemType, out var look))
        {
            ShowParts(true, m_eItemType == ECommonRewardItemType.ECRIT_Big);
            Place(look);
            return look.Button;
        }

        if (m_eItemType == ECommonRewardItemType.ECRIT_Empty)
        {
            ShowParts(false, false);
            m_kGrid.Transform.LocalPosition = new Vector3(0, -75, 0);
            return new Vector3(0, -165, 0);
        }

        if (m_eItemType == ECommonRewardItemType.ECRIT_Advertising)
        {
            Owner.SetActive(false);
            m_kObjBigTexture.SetActive(false);
        }

        return Vector3.Zero;
    }

    private void ShowParts(bool row, bool bigPicture)
    {
        m_kSpriteBg.Owner.SetActive(row);
        m_kLabDesc.Owner.SetActive(row);
        m_kObjProgress.SetActive(row);
        m_kObjBigTexture.SetActive(bigPicture);
    }

    private void Place(Look look)
    {
        m_kGrid.Transform.LocalPosition = look.Grid;
        m_kGrid.CellWidth = look.Cell > 0 ? look.Cell : m_kGrid.CellWidth;
        SetSpriteSize(m_kSpriteBg, new Vector3(look.Background, 0));
        SetSpriteSize(m_kProgressBg, new Vector3(look.Progress, 0));
        if (look.FillAt is { } fillAt)
        {
            SetSpriteSize(m_kProgressValue, new Vector3(look.Fill, 0));
            m_kProgressValue.Transform.LocalPosition = fillAt;
        }

        m_kLabDesc.Transform.LocalPosition = look.Text;
        m_kObjNotice.Transform.LocalPosition = look.Notice;
    }
}
