using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The icon of a unit skill, grey while it isn't active.</summary>
public class UIUnitSkillItem : Component
{
    [Layout] public UIPicture m_Icon;

    public void SetData(UnitSkillData data, Action<UnitSkillData>? onClick)
    {
        RenderUtility.LoadUITextureColored(m_Icon, data.unitSkill?.strIcon, true);
        m_Icon.Greyed = !data.enableSkill;
        UIEventListener.Get(Owner).onClick = _ => onClick?.Invoke(data);
    }
}

/// <summary>A condition of a unit skill: how far it is met, and by whom.</summary>
public class UIUnitConditionItem : Component
{
    [Layout] public UIPicture m_kIcon;
    [Layout] public UILabel m_kNumInfo;
    [Layout] public UILabel m_kActive;
    [Layout] public UILabel m_kDesc;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIUnitWarriorItem m_kWarrorItem;

    /// <summary>Joins the row to the next one.</summary>
    [Layout] public SceneObject m_kNextAdd;

    private readonly List<UIUnitWarriorItem> _generals = [];

    public void SetData(ConditionItem data)
    {
        var row = data.conditionItem;
        m_kNextAdd.SetActive(!data.isFinal);
        m_kNumInfo.text = $"{row?.strTitle}  {data.allCount}/{row?.nCount}";
        m_kActive.text = ConstString.Lan(data.IsEnabelCondition ? "CanActive" : "CantActive");
        m_kDesc.text = row?.strDesc ?? "";
        m_kIcon.Owner.SetActive(!string.IsNullOrEmpty(row?.strIcon)
            && RenderUtility.LoadUITextureColored(m_kIcon, row.strIcon, true));
        UIRows.Fill(_generals, m_kWarrorItem, m_kGrid.Owner, data.cardGuids.Count,
            (general, i) => general.SetData(data.cardGuids[i]));
        m_kGrid.Reposition();
    }
}

/// <summary>A general who counts toward a condition, with the spirit that he carries.</summary>
public class UIUnitWarriorItem : Component
{
    [Layout] public SceneObject m_kWarriorParent;
    [Layout] public UILabel m_kType;

    private UIPortraitByGuid? _portrait;
    private bool _suits;

    public void SetData(int guid)
    {
        var data = SYSBuduiSystem.Instance().GetUnitSkillData(guid);
        _suits = data?.enableSpirit ?? false;
        _portrait = _portrait.OrNull() ?? UICardFactory.OwnPortraitIn(m_kWarriorParent);
        _portrait.SetGuid(guid);
        _portrait.SetGray(!_suits);
        m_kType.text = data?.unitSpirit?.strName ?? "";
        m_kType.Greyed = !_suits;
    }

    protected void OnClick()
    {
        if (!_suits)
        {
            SYSInfoSystem.ToastKey("CantSuitSpirit");
        }
    }
}
