using Engine;
using Shared;

namespace Client;

/// <summary>The families of one kind of war equipment, each at its place.</summary>
public class UIEquipmentUpgradeTree : Component
{
    [Layout] public UIEquipmentUpgradeTreeItem[] m_kTreeItemList;

    public void SetData(List<CSVEquipmentLevelInfo.Item> list)
    {
        if (list.Count != m_kTreeItemList.Length)
        {
            DebugEx.LogError(
                $"A tree of {m_kTreeItemList.Length} can't show the {list.Count} families of {list[0].strSubTypeName}");
            return;
        }

        Owner.SetActive(true);
        list.ForEach(family => m_kTreeItemList.ElementAtOrDefault(family.nPosIndex)?.SetData(family));
    }

    /// <summary>The guide's first step opens the first family.</summary>
    public void GoGuide(int nIndex)
    {
        if (nIndex == 0 && Owner.ActiveInScene)
        {
            m_kTreeItemList[0].OnClick();
        }
    }
}
