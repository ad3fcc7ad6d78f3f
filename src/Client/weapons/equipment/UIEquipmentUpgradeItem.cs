using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A type of war equipment, with a button for each of its kinds, which fold away.</summary>
public class UIEquipmentUpgradeItem : Component
{
    [Layout] public UIEquipmentUpgrade m_kMain;
    [Layout] public UILabel m_kBaseName;
    [Layout] public SceneObject m_kSubItem;
    [Layout] public UIGridBox m_kGrid;

    private readonly List<SceneObject> m_kSubBtnList = [];
    private int m_nBaseType = -1;

    public int GetBaseType() => m_nBaseType;

    /// <param name="kinds">A family of each kind, which names it.</param>
    public void SetData(int nBaseType, List<CSVEquipmentLevelInfo.Item> kinds)
    {
        (m_nBaseType, m_kBaseName.text) = (nBaseType, kinds[^1].strTypeName);
        Owner.Name = $"EquipmentType{nBaseType}";
        foreach (var kind in kinds)
        {
            var button = UITree.Copy(m_kGrid.Owner, m_kSubItem);
            button.Name = $"EquipmentKind{nBaseType}_{kind.nSubType}";
            button.SetActive(true);
            button.GetBelow<UILabel>(true)!.text = kind.strSubTypeName;
            UIEventListener.Get(button).onClick = _ => m_kMain.SelectSubItem(nBaseType, kind.nSubType);
            m_kSubBtnList.Add(button);
        }

        m_kSubItem.SetActive(false);
        m_kGrid.Reposition();
    }

    /// <param name="nIndex">-1 for none.</param>
    public void SelectSubItem(int nIndex)
    {
        foreach (var (i, button) in m_kSubBtnList.Index())
        {
            button.Transform.FindChild("Sprite_HighLight")!.Owner.SetActive(i == nIndex);
        }
    }

    public void SetSelectState() => m_kGrid.Owner.SetActive(!m_kGrid.Owner.Active);

    protected void OnClick() => m_kMain.SelectBaseItem(this);
}
