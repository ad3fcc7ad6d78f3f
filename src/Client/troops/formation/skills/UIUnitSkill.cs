using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The unit skills of the player's troops as icons on the formation screen, and what one of them asks for.</summary>
public class UIUnitSkill : Component
{
    [Layout] public SceneObject m_IconBg;
    [Layout] public UIGridBox m_IconGrid;
    [Layout] public UIUnitSkillItem m_kSkillItem;
    [Layout] public SceneObject m_DetailPanel;
    [Layout] public UIPicture m_kTitleTex;
    [Layout] public UILabel m_kTitleName;
    [Layout] public UILabel m_kTitleDesc;
    [Layout] public UIScrollArea m_kScrollView;
    [Layout] public UIGridBox m_kConditionGrid;
    [Layout] public UIUnitConditionItem m_kConditionItem;

    private readonly List<UIUnitSkillItem> _icons = [];
    private readonly List<UIUnitConditionItem> _conditions = [];
    private UnitSkillData? m_FinalData;

    /// <summary>The detail, or the guide that leads to it, is up.</summary>
    public bool ShowDetail => m_DetailPanel.Active || Game.Instance()?.GetGuide().m_kParent == Owner;

    /// <summary>One icon for each skill, as its first troop has it; the active ones first.</summary>
    public void SetData(List<UnitSkillData?> kData)
    {
        List<UnitSkillData> skills =
            [.. kData.OfType<UnitSkillData>().Where(data => data.unitSkill is not null).DistinctBy(data => data.unitSkill!.id)
                .OrderBy(data => !data.enableSkill)];
        m_FinalData = skills.LastOrDefault();
        m_IconBg.SetActive(skills.Count > 0);
        UIRows.Fill(_icons, m_kSkillItem, m_IconGrid.Owner, skills.Count, (icon, i) => icon.SetData(skills[i], OpenDetail));
        m_IconGrid.Reposition();
        if (skills.Count > 0 && !PlayerData.Instance().IsGuideFinish(GUIDE_TYPE.GT_GuildSpiritUnit))
        {
            Game.Instance()?.GetGuide().Show(GUIDE_TYPE.GT_GuildSpiritUnit, Owner);
        }
    }

    public void OnGuideClick() => OpenDetail(m_FinalData);

    public void CloseDetail() => m_DetailPanel.SetActive(false);

    private void OpenDetail(UnitSkillData? data)
    {
        if (data?.unitSkill is not { } skill)
        {
            return;
        }

        m_DetailPanel.SetActive(true);
        RenderUtility.LoadUITextureColored(m_kTitleTex, skill.strIcon, true);
        (m_kTitleName.text, m_kTitleDesc.text) = (skill.strName, data.passSkill?.strDesc ?? skill.strDesc);
        List<ConditionItem> conditions = [.. data.skillConditions.Values];
        conditions.ForEach(condition => condition.isFinal = condition == conditions[^1]);
        UIRows.Fill(_conditions, m_kConditionItem, m_kConditionGrid.Owner, conditions.Count,
            (row, i) => row.SetData(conditions[i]));
        m_kConditionGrid.Reposition();
        m_kScrollView.ResetPosition();
    }
}
