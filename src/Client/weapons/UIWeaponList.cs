using Engine;

namespace Client;

/// <summary>The weapon picker.</summary>
public class UIWeaponList : Component
{
    public enum WeaponListType
    {
        NoCurrent = 0,
        NeedCurrent = 1,
    }

    public Action<List<int>>? m_eventOnWeaponSelect;

    public void SetUiType(WeaponListType eType) => Unfinished.Request();
    public void SetWeaponList(List<MagicWeapon> weaponList, string strNotice) => Unfinished.Request();
    public void SetCurrentWeapon(MagicWeapon? weapon) => Unfinished.Request();
    public void GuideSelect() => Unfinished.Request();
    public void ClickGuideFirstWeapon() => Unfinished.Request();

    public void SetOkText() => Unfinished.Request();
}
