using Engine;
using Widgets;

namespace Client;

/// <summary>What came of an attempt to enhance.</summary>
public class UIWeaponOperationNotice : Component
{
    [Layout] public SceneObject m_kObjWeapon;
    [Layout] public UILabel m_kWeaponName;
    [Layout] public UILabel m_kLabResult;
    [Layout] public UILabel m_kLabPreZhanli;
    [Layout] public UILabel m_kLabPostZhanli;
    [Layout] public SceneObject m_kSuccessFx;

    private UIMagicWeapon? m_kWeapon;

    public void SetData(MagicWeapon weapon, int nPreLevel, int nPostLevel)
    {
        var hasRisen = nPostLevel > nPreLevel;
        m_kWeapon = m_kWeapon.OrNull() ?? SYSMagicWeapon.Instance().GetUIWeaponIcon().PlaceUnder(m_kObjWeapon);
        m_kWeapon.OrNull()?.SetWeapon(weapon, 0);
        m_kWeaponName.text = weapon.GetName() ?? "";
        m_kLabResult.text = hasRisen
            ? $"[F7F709]{ConstString.Lan("UI_Weapon_Notice_Success")}[-]"
            : $"[CE0F0F]{ConstString.Lan("UI_Weapon_Notice_Fail")}[-]";
        m_kLabPreZhanli.text = $"[ffd700]{ConstString.Lan("BuduiUI_LevelColon")}[-]{nPreLevel}";
        m_kLabPostZhanli.text = $"[{(hasRisen ? "09F738" : nPostLevel < nPreLevel ? "F70909" : "FFFFFF")}]{nPostLevel}[-]";
        m_kSuccessFx.SetActive(hasRisen);
        Owner.SetActive(true);
        AudioPlayer.Play(
            AUDIO_TYPE.AT_Weapon, $"Audio/UIAudio/Weapon/MWEnhance{(hasRisen ? "Success" : "Fail")}", false, 1, "");
    }

    protected void OnConfirm() => Owner.SetActive(false);
}
