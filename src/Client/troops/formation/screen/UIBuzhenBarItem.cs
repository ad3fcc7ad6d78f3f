using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The name that floats over a troop of the formation field.</summary>
public class UIBuzhenBarItem : Component
{
    private const float Height = 1.5f;

    private static readonly Color _selected = new(1, 0.92f, 0.016f, 1);

    [Layout] public UIBuzhenNew m_kPanelMain;
    [Layout] public UILabel m_kLabName;
    [Layout] public UISprite m_kSpriteBg;
    [Layout] public UIPicture m_kTexMiliType;

    private velmorprotocol.WarriorDesc? m_kWarrior;
    private Camera? _uiCamera;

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
