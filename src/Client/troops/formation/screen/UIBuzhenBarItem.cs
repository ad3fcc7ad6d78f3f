using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The name that floats over a troop of the formation field.</summary>
public class UIBuzhenBarItem : Component
{
    private const float Height = 1.5f;

    /// <summary>Across a plate with the sign of the arm, from its foot to its top, and to the next one above it.</summary>
    private const float Wide = 142, High = 30, Step = 32;

    /// <summary>How often a second it makes way.</summary>
    private const float Yielding = 12;

    private static readonly Color _selected = new(1, 0.92f, 0.016f, 1);

    [Layout] public UIBuzhenNew m_kPanelMain;
    [Layout] public SceneObject m_kPlate;
    [Layout] public UILabel m_kLabName;
    [Layout] public UISprite m_kSpriteBg;
    [Layout] public UIPicture m_kTexMiliType;

    private velmorprotocol.WarriorDesc? m_kWarrior;
    private Camera? _uiCamera;

    /// <summary>From the front of the picture to its back.</summary>
    public (float Depth, float Aside) Order => (m_kWarrior?.fStartPosX ?? 0, m_kWarrior?.fStartPosY ?? 0);

    public void SetData(velmorprotocol.WarriorDesc warrior, ESide side, UnitSkillData? unitSkill)
    {
        var red = side == ESide.SIDE_Red;
        m_kLabName.text = (red && CSVCard.Instance().GetItem(warrior.csvid) is { } card ? CardLook.ShortName(card.strName) : null)
            ?? CSVLevelWarriors.Instance().GetItem(warrior.csvid)?.strName ?? "";
        m_kSpriteBg.Sprite = !red ? "bg_name_blue_tex"
            : unitSkill is { enableSkill: true } ? "bg_name_unit_tex"
            : "bg_name_red_tex";
        RenderUtility.LoadUITextureColored(m_kTexMiliType, CSVUtility.ArmIcon((EMiliType)warrior.nMiliType), true);
        (m_kWarrior, _uiCamera) = (warrior, Game.Instance()?.UiCamera.OrNull()?.Get<UISingleCamera>()?.m_kCam);
    }

    /// <summary>Troops may stand closer than their names are wide. Then the plate moves up until it lies on none.</summary>
    /// <param name="taken">Where the plates stand that come before it.</param>
    public void MakeWay(List<Vector2> taken)
    {
        var place = Transform.LocalPosition.AsVector2();
        var above = place;
        while (taken.FindIndex(other => MathF.Abs(other.X - above.X) < Wide && MathF.Abs(other.Y - above.Y) < High)
            is >= 0 and var lower)
        {
            above.Y = taken[lower].Y + Step;
        }

        taken.Add(above);
        m_kPlate.Transform.LocalPosition = Vector3.Lerp(
            m_kPlate.Transform.LocalPosition, new Vector3(above - place, 0), MathF.Min(1, Yielding * FrameTime.Delta));
    }

    protected override void OnAfterFrame()
    {
        if (m_kWarrior is null || m_kPanelMain.GetMainCamera().OrNull() is not { } view || _uiCamera == null)
        {
            return;
        }

        var onScreen = view.WorldToScreen(new Vector3(m_kWarrior.fStartPosX, Height, m_kWarrior.fStartPosY));

        // What lies behind the camera would be mirrored into its view.
        Transform.LocalScale = onScreen.Z > 0 ? Vector3.One : Vector3.Zero;
        Transform.Position = _uiCamera.ScreenToWorld(onScreen with { Z = 0 });
        Transform.LocalPosition = Transform.LocalPosition with { Z = 0 };
        m_kLabName.color = m_kPanelMain.GetSelectObj()?.m_kSelectWarriorDesc?.csvid == m_kWarrior.csvid ? _selected : Color.White;
    }
}
