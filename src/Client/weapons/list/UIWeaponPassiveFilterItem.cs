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
    [Layout] public UISprite m_kSpriteBg;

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

    public override void OnDragSelect(bool bSelect) =>
        m_kSpriteBg.Sprite = bSelect ? "Button_Weapon_S03_Tex" : "Button_Weapon_S04_Tex";

    public sealed record UIWeaponPassiveData(CSVMagicWeaponPassiveSkillClient.Item csvItem, int nCount);
}
