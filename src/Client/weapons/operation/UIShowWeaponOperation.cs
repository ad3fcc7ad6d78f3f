using Engine;

namespace Client;

/// <summary>Opens the operations of one weapon over any window. Its parameters are the weapon's guid and the tab.</summary>
public class UIShowWeaponOperation : UIScriptBase
{
    private UIWeaponOperation? m_kUIWeaponOperation;

    public void CloseUi() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Show_Weapon_Operation);

    protected override void OnFirstFrame()
    {
        if (SYSMagicWeapon.Instance().GetMagicWeapon(m_nParam1) is not { } weapon)
        {
            DebugEx.LogError($"没有对应战器--{m_nParam1}");
            CloseUi();
            return;
        }

        m_kUIWeaponOperation = UIManager.Instance().GetUIWeaponOperation(Owner);
        m_kUIWeaponOperation.OrNull()?.SetWeapon(weapon);
        m_kUIWeaponOperation.OrNull()?.OpenOn(m_nParam2);
        m_kUIWeaponOperation.OrNull()?.m_kCloseAction += CloseUi;
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => CloseUi();
}
