using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The name over a troop of a siege, and the numbers that its losses raise. The wall has one for each half.</summary>
public class UICupCountryHPItem : Component
{
    private const int ms_MaxDamageLabelCount = 10;
    private const float m_fPosZOffset = 0.1f;
    private const float OverTheTroop = 4.5f;
    private const float OverThePlace = 20;
    private const float Furthest = 250;
    private const float HalfOfTheWall = 40;
    private const float NameStays = 1.5f;
    private const int LowestBadge = 10;
    private const float LeastWidth = 84;
    private const float Gap = 6;
    private const float Speed = 6;
    private const float NumberOverName = 30;
    private const float BehindTheWall = 0.45f;

    private static readonly Color RedEffect = WarUI.Colour(122, 10, 10);
    private static readonly Color BlueEffect = WarUI.Colour(47, 44, 144);
    private static readonly Color NoneEffect = Color.Black;
    private static readonly Color _own = WarUI.Colour(255, 241, 41);
    private static readonly Color _wallDamage = WarUI.Colour(255, 221, 41);

    [Layout] public SceneObject m_kName;
    [Layout] public UILabel m_kLabName;
    [Layout] public UIPicture m_kTexZhanliIcon;
    [Layout] public UIPicture m_kSprZhanliNum;
    [Layout] public SceneObject m_kLabelDmg;
    [Layout] public UIScreenRoot m_kRoot;

    private readonly UIAtlasTypography[] m_kDmgLabels = new UIAtlasTypography[ms_MaxDamageLabelCount];
    private readonly SceneObject[] m_kDmgLabelObjs = new SceneObject[ms_MaxDamageLabelCount];
    private int m_nFreeLabelIndex;
    private CupCountryBattleWarrior? m_kWarrior;
    private bool bHideFlag = true;
    private int m_nPlayerId;
    private int m_nSide;
    private bool m_bWall;
    private bool m_bDeadFlag;
    private int m_nWallSide = 1;
    private float m_fPosZ;
    private Vector2 _aside;
    private bool _isPlaced;
    private float _opacity = 1;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    /// <param name="nPos">Later ones stand before earlier ones.</param>
    public void SetData(ESide side, CupCountryBattleWarrior data, int nPos)
    {
        var troop = data.GetWarriorData();
        (m_kWarrior, m_nPlayerId, m_nSide) = (data, troop.m_playerId, (int)troop.m_eSide);
        m_kLabName.effectColor = troop.m_eSide == ESide.SIDE_Blue ? BlueEffect : RedEffect;
        if (data.IsMine)
        {
            (m_kLabName.color, m_kLabName.effectColor) = (_own, NoneEffect);
        }

        ShowName();
        ShowPower(War.GetCreatureZhanli((int)side, m_nPlayerId));
        m_fPosZ = nPos * m_fPosZOffset;
        Owner.SetActive(true);
    }

    /// <param name="side">1 where z is negative, 2 on the other half.</param>
    public void SetWall(int side)
    {
        (m_bWall, m_nWallSide) = (true, side);
        m_kName.SetActive(false);
        ShowPower(0);
    }

    internal float NameWidth => Math.Max(LeastWidth, m_kLabName.TextSize.X) + Gap;

    /// <summary>
    /// Moves the name away from the others, by this much from its own place.
    /// One that has just appeared stands there at once. Answers how far it has come.
    /// </summary>
    internal Vector2 MoveName(Vector2 way, bool atOnce = false)
    {
        _aside += (way - _aside) * (_isPlaced && !atOnce ? Math.Min(1, FrameTime.Delta * Speed) : 1);
        _isPlaced = true;
        m_kName.Transform.LocalPosition = new Vector3(_aside, 0);
        m_kLabelDmg.Transform.Parent!.LocalPosition = new Vector3(_aside.X, _aside.Y + NumberOverName, 0);
        return _aside;
    }

    public void HideName() => m_kName.SetActive(false);

    /// <summary>Whether the living have their names shown.</summary>
    public void SetHideFlag(bool flag) => bHideFlag = flag;

    /// <summary>The emblem of a power level.</summary>
    public static string GetTileSprText(int iLevel) =>
        CSVZhanliLevel.Instance().GetItem(iLevel < 1 ? LowestBadge : iLevel)?.strCityText ?? "";

    public static string GetNumSprText(int iLevel) => CSVZhanliLevel.Instance().GetItem(iLevel)?.strCityNumber ?? "";

    /// <summary>A troop has lost soldiers.</summary>
    public void ShowDamage(int side, int index, int damage)
    {
        if (!m_bWall && m_kWarrior is { } troop && side == m_nSide && index == troop.GetIndex())
        {
            ShowNumber(damage, side == (int)ESide.SIDE_Red ? Color.Red : Color.White);
        }
    }

    /// <summary>An engine has hit a half of the wall.</summary>
    public void ShowDamage(int wallSide, int damage, Vector3 pos)
    {
        if (m_bWall && wallSide == m_nWallSide)
        {
            ShowNumber(damage, _wallDamage);
        }
    }

    public virtual void ShowFx()
    {
    }

    public virtual void HideFX()
    {
    }

    protected override void OnCreated()
    {
        for (var i = 0; i < ms_MaxDamageLabelCount; i++)
        {
            var number = m_kDmgLabelObjs[i] = Scenes.Copy(m_kLabelDmg, m_kLabelDmg.Transform.Parent);
            number.Transform.LocalScale = Vector3.One;
            number.SetActive(false);
            m_kDmgLabels[i] = number.GetBelow<UIAtlasTypography>(true)!;
        }

        m_kLabelDmg.SetActive(false);
        this.Listen<int, int, int>(MessageName.MN_CC_TroopDamage, ShowDamage);
        this.Listen<int, int, Vector3>(MessageName.MN_CC_BulletHit, ShowDamage);
    }

    protected override void OnSwitchedOff()
    {
        _isPlaced = false;
        Array.ForEach(m_kDmgLabelObjs, static number => number.OrNull()?.SetActive(false));
    }

    protected override void OnEveryFrame()
    {
        if (m_kWarrior is not { } troop || Camera.Main.OrNull() is not { } camera)
        {
            return;
        }

        ShowName();
        var aside = !m_bWall ? 0 : m_nWallSide == 1 ? -HalfOfTheWall : HalfOfTheWall;
        var place = MotorTools.TransformToUIPos(m_kRoot, camera, troop.GetUIPosition() + new Vector3(0, OverTheTroop, aside));
        if (place.Z is not (> 0 and < Furthest))
        {
            m_kName.SetActive(false);
            return;
        }

        if (!troop.IsDead() && bHideFlag)
        {
            m_kName.SetActive(!m_bWall);
        }
        else if (!m_bDeadFlag)
        {
            m_bDeadFlag = true;
            CallLater(nameof(HideName), NameStays);
        }

        Transform.LocalPosition = new Vector3(place.X, place.Y + OverThePlace, -m_fPosZ);
        Pale(CupCountryConfig.IsBehindWall(camera.Transform.Position, troop.GetUIPosition()) ? BehindTheWall : 1);
    }

    // Names of men whom the wall hides would otherwise seem to stand on bare stone.
    private void Pale(float wanted)
    {
        if (_opacity != wanted)
        {
            _opacity += Math.Clamp(wanted - _opacity, -FrameTime.Delta * Speed, FrameTime.Delta * Speed);
            TweenFade.FadeNearest(m_kName.Transform, _opacity);
        }
    }

    // Its place in the list names a soldier of the garrison.
    private void ShowName()
    {
        if (m_kWarrior is { } troop)
        {
            m_kLabName.text = War.GetCreatureName(m_nPlayerId, m_nSide, (int)troop.GetWarriorMiliType(), troop.GetIndex());
        }
    }

    private void ShowPower(int power)
    {
        m_kTexZhanliIcon.Owner.SetActive(power >= 1);
        m_kSprZhanliNum.Owner.SetActive(power >= 1);
        if (power >= 1)
        {
            var level = SYSInfoSystem.Instance().GetZhanliLevel(power);
            RenderUtility.LoadUITextureColored(m_kTexZhanliIcon, GetTileSprText(level), true);
            RenderUtility.LoadUITextureColored(m_kSprZhanliNum, GetNumSprText(level), true);
        }
    }

    // The eleventh takes the place of the first.
    private void ShowNumber(int damage, Color colour)
    {
        var (number, digits) = (m_kDmgLabelObjs[m_nFreeLabelIndex], m_kDmgLabels[m_nFreeLabelIndex]);
        m_nFreeLabelIndex = (m_nFreeLabelIndex + 1) % ms_MaxDamageLabelCount;
        number.Transform.LocalPosition = Vector3.Zero;
        number.SetActive(true);
        digits.Show([.. damage.ToString(CultureInfo.InvariantCulture).Select(static digit => $"Num{digit}")], 0, true);
        digits.SetColor(colour);
        MotorTools.ReplayAnimation(digits.Owner);
    }
}
