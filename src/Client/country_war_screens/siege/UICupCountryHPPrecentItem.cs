using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What a troop of a siege has left: a row at the side of the screen.</summary>
public class UICupCountryHPPrecentItem : Component
{
    private const int Badges = 3;
    private const float Outside = 300;
    private const float FallIsSeen = 1;

    internal const float RowHeight = 35;

    private static readonly Vector3 m_vOffsetPos = new(0, RowHeight, 0);
    private static readonly Color _fallen = WarUI.Colour(20, 20, 20);

    /// <summary>Pale outlines keep dark names readable.</summary>
    private static readonly (Color Standing, Color Fallen) _outline = (WarUI.Colour(32, 16, 12), WarUI.Colour(176, 164, 140));

    // Where a side's first row rests, and where its parts stand in it.
    private static readonly (Vector3 Place, float X, float BadgeX, UIWidget.Pivot Pivot, FillFrom From) _red =
        (new(-385, 135, 0), -45, -65, UIWidget.Pivot.Left, FillFrom.Left);

    private static readonly (Vector3 Place, float X, float BadgeX, UIWidget.Pivot Pivot, FillFrom From) _blue =
        (new(335, 135, 0), 85, 105, UIWidget.Pivot.Right, FillFrom.Right);

    private const float BarY = -13;

    [Layout] public UILabel m_kLabName;
    [Layout] public UISprite m_kSprHP;
    [Layout] public UIPicture m_kTexRank;
    [Layout(Optional = true)] public TweenMove? m_kTwePosition;
    [Layout] public SceneObject m_kFxDead;

    private CupCountryBattleWarrior? m_kWarrior;
    private ESide m_eSide;
    private int m_nMaxHP;
    private Vector3 m_vShowPos;
    private Vector3 m_vHidePos;
    private bool bDead;

    public CupCountryBattleWarrior? GetWarrior() => m_kWarrior;

    public void SetPos(int nIndex, ESide eSide)
    {
        var isBlue = eSide == ESide.SIDE_Blue;
        var side = isBlue ? _blue : _red;
        m_vShowPos = side.Place - (m_vOffsetPos * nIndex);
        m_vHidePos = m_vShowPos + new Vector3(isBlue ? Outside : -Outside, 0, 0);
        Transform.LocalPosition = m_vHidePos;
        if (m_kTwePosition.OrNull() is { } tween)
        {
            (tween.from, tween.to, tween.Enabled) = (m_vHidePos, m_vShowPos, false);
        }

        Stand(m_kLabName, side.X, 0);
        m_kLabName.alignment = UILabel.Align.Auto;
        Stand(m_kSprHP, side.X, BarY);
        m_kSprHP.FillsFrom = side.From;
        m_kTexRank.Transform.LocalPosition = new Vector3(side.BadgeX, 0, 0);
        m_kTexRank.Owner.SetActive(nIndex < Badges);
        if (nIndex < Badges)
        {
            RenderUtility.LoadUITextureColored(m_kTexRank, $"UI/Icon/Badge_1{nIndex + 1}", true);
        }

        void Stand(UIWidget widget, float x, float y)
        {
            widget.pivot = side.Pivot;
            widget.Transform.LocalPosition = new Vector3(x, y, 0);
        }
    }

    public void SetData(ESide side, CupCountryBattleWarrior data)
    {
        var troop = data.GetWarriorData();
        (m_kWarrior, m_eSide, m_nMaxHP, bDead) = (data, side, troop.m_nMaxBingli, false);
        var name = SYSCupCountrySystem.Instance().GetCreatureName(troop.m_playerId, (int)m_eSide, (int)troop.m_eMiliType,
            data.GetIndex());
        m_kLabName.text = SYSServerSystem.Instance().BeConnectLan ? $"{name} DebugEx:{troop.m_nBingli}" : name;
        HideFx();
        Owner.SetActive(true);
    }

    public void PlayTween() => m_kTwePosition.OrNull()?.PlayForward();

    public void HideFx() => m_kFxDead.SetActive(false);

    protected override void OnEveryFrame()
    {
        if (m_kWarrior is null)
        {
            return;
        }

        var left = m_kWarrior.GetWarriorData().m_nBingli;
        m_kSprHP.Filled = m_nMaxHP > 0 ? (float)left / m_nMaxHP : 0;
        (m_kLabName.color, m_kLabName.effectColor) = left > 0 ? (Color.White, _outline.Standing) : (_fallen, _outline.Fallen);
        if (left <= 0 && !bDead)
        {
            bDead = true;
            m_kFxDead.SetActive(true);
            CallLater(nameof(HideFx), FallIsSeen);
        }
    }
}
