using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A row of cards to swipe through, one of them in the middle.</summary>
public class UICardShow : Component
{
    private const float FarAway = 100000;
    private const float DotsEvery = 0.3f;

    [Layout] public SpringPanel m_kSpringPanel;
    [Layout] public UIGridBox m_kGrid;
    [Layout(Optional = true)] public UICardShowSpot? m_kCardShowSpot;
    [Layout] public SceneObject[] m_arrCard = [];
    [Layout] public BoxCollider m_kDragContent;

    private float m_fTimeTick;

    public void CenterToIndex(int nIndex)
    {
        if (m_arrCard.Length == 0)
        {
            return;
        }

        var card = m_arrCard[Math.Clamp(nIndex, 0, m_arrCard.Length - 1)];
        SetDragging(false);
        m_kSpringPanel.target = m_kSpringPanel.target with { X = -card.Transform.LocalPosition.X };
        m_kSpringPanel.finished = () =>
        {
            m_kSpringPanel.finished = null;
            SetDragging(true);
        };
        m_kSpringPanel.Enabled = true;
    }

    /// <summary>The card nearest to the middle; of two equally near ones the first.</summary>
    public int GetCurrentIndex()
    {
        var (nearest, index) = (FarAway, 0);
        foreach (var (place, card) in m_arrCard.Index())
        {
            var distance = MathF.Abs(card.Transform.LocalPosition.X + m_kSpringPanel.Transform.LocalPosition.X);
            if (distance < nearest)
            {
                (nearest, index) = (distance, place);
            }
        }

        return index;
    }

    protected override void OnEveryFrame()
    {
        m_fTimeTick += FrameTime.Delta;
        if (m_fTimeTick >= DotsEvery)
        {
            m_fTimeTick = 0;
            m_kCardShowSpot.OrNull()?.SetChecked(GetCurrentIndex());
        }
    }

    private void SetDragging(bool on)
    {
        m_kDragContent.Enabled = on;
        m_kGrid.Owner.Get<CentreOnChild>()?.Enabled = on;
    }
}
