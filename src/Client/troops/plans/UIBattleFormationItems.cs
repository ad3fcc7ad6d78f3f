using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A battle formation that the player has learned.</summary>
public class UIBattleFormationItem : Component
{
    [Layout] public UISprite m_kSpriteBg;
    [Layout] public UIPicture m_kTexIcon;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabLevel;
    [Layout] public SceneObject m_kObjInUse;

    public void SetData(CSVBattleFormation.Item row, int level, bool chosen, bool inUse)
    {
        m_kSpriteBg.Sprite = chosen ? "bg_RowOn_Tex" : "bg_Row_Tex";
        RenderUtility.LoadUITextureColored(m_kTexIcon, row.strIcon, true);
        m_kLabName.text = row.strName;
        m_kLabLevel.text = CSVBattleFormationLevel.Instance().Find(row.id, level)?.strLevelName ?? "";
        m_kObjInUse.SetActive(inUse);
    }
}

/// <summary>One position of a battle formation: its skill, and the commander who gets it.</summary>
public class UIBattleFormationSeat : Component
{
    [Layout] public UISprite m_kSpriteBg;
    [Layout] public UILabel m_kLabNumber;
    [Layout] public SceneObject m_kPortraitRoot;
    [Layout] public UILabel m_kLabGeneral;
    [Layout] public UILabel m_kLabSkill;

    private UIPortraitByGuid? _portrait;

    public void SetData(int position, int commander, CSVPassiveSkill.Item? skill, bool lifted)
    {
        m_kSpriteBg.Sprite = lifted ? "bg_RowOn_Tex" : "bg_Row_Tex";
        m_kLabNumber.text = $"{position + 1}";
        (_portrait = _portrait.OrNull() ?? UICardFactory.OwnPortraitIn(m_kPortraitRoot)).SetGuid(commander);
        m_kLabGeneral.text = CardLook.ShortName(SYSCardSystem.Instance().FindOneCard(commander)?.Name() ?? "");
        m_kLabSkill.text = skill is null ? "" : $"[ffe0a0]{skill.strName}[-]\n{skill.strDesc}";
    }
}
