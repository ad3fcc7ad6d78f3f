using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A passive skill by which weapons can be filtered, and how many have it.</summary>
public class UIWeaponPassiveFilterItem : UIDragBaseItem
{
    [Layout] public UICardPassiveSkillItem m_kSkill;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabDesc;
    [Layout] public UILabel m_kLabCount;

    public override void RefreshData()
    {
        if (Data is UIWeaponPassiveData data)
        {
            Owner.SetActive(true);
            m_kSkill.SetSkillID(data.csvItem.nPSkillID);
            m_kLabName.text = data.csvItem.strName;
            m_kLabDesc.text = data.csvItem.strDesc;
            m_kLabCount.text = CardLook.Wanted($"{data.nCount}", data.nCount > 0);
        }
    }

    public sealed record UIWeaponPassiveData(CSVMagicWeaponPassiveSkillClient.Item csvItem, int nCount);
}
