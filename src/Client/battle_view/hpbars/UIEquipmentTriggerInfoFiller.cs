using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// One row of <see cref="UIEquipmentTriggerInfo"/>.
/// It has the parts of a plain row, or those of a team's, or both.
/// </summary>
public class UIEquipmentTriggerInfoFiller : Component
{
    public static readonly Color Red = new Color32(246, 72, 72), Blue = new Color32(45, 117, 222);

    /// <summary>Its end frees the row.</summary>
    [Layout] public ClipPlayer m_kAnimation = null!;
    [Layout(Optional = true)] public SceneObject? m_kObjCast;
    [Layout(Optional = true)] public SceneObject? m_kHead;
    [Layout(Optional = true)] public SceneObject? m_kCreature;
    [Layout(Optional = true)] public UIPicture? m_kCreatureTex;
    [Layout(Optional = true)] public UISprite? m_kBg;
    [Layout(Optional = true)] public UIPicture? m_kEquipIcon;
    [Layout(Optional = true)] public SceneObject? m_kObjTeamCast;
    [Layout(Optional = true)] public UIPicture? m_kCardIcon;
    [Layout(Optional = true)] public UILabel? m_kLabSkillName;

    private UIPortraitById? m_kPortrait;

    public bool IsPlaying() => m_kAnimation.IsPlaying();

    /// <param name="name2">The path of an icon, or for a team's row the skill's name.</param>
    public void Fill(int cardcsvid, string name2, bool enemy, bool creature, bool team, int skillId, int skinID)
    {
        m_kObjCast.OrNull()?.SetActive(!team);
        m_kObjTeamCast.OrNull()?.SetActive(team);
        if (team && m_kObjTeamCast != null)
        {
            ShowTeamCast(cardcsvid, name2, enemy, skinID);
        }
        else if (!team && m_kObjCast != null)
        {
            ShowCast(cardcsvid, creature, skillId, skinID);
            RenderUtility.LoadUITextureColored(m_kEquipIcon, name2, false);
            m_kBg.OrNull()?.color = enemy ? Blue : Red;
        }
    }

    private void ShowCast(int card, bool creature, int skillId, int skinID)
    {
        m_kCreature.OrNull()?.SetActive(creature);
        m_kHead.OrNull()?.SetActive(!creature);
        if (creature)
        {
            RenderUtility.LoadUITextureColored(m_kCreatureTex, CSVEquipmentGolem.Instance().GetItem(card)?.strIcon, false);
            return;
        }

        if (m_kPortrait == null && (m_kPortrait = UICardFactory.GetUIPortraitById()) != null)
        {
            MotorTools.AddChild(m_kHead, m_kPortrait.Owner)?.SetActive(true);
        }

        m_kPortrait.OrNull()?.SetId(card, skillId, null, skinID);
    }

    private void ShowTeamCast(int card, string skill, bool enemy, int skinID)
    {
        RenderUtility.LoadUITextureColoredORDefult(m_kCardIcon, CSVUtility.GetWarriorBitIconPortrait(card, skinID),
            "Character/Card/swho", false);
        m_kLabSkillName.OrNull()?.text = skill;
        m_kLabSkillName.OrNull()?.color = enemy ? Blue : Red;
    }
}
