using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The tab of the troop's magic weapon.</summary>
public partial class UIBudui
{
    [Layout] public UIPicture m_kEquipBt;
    [Layout] public UILabel m_kEquipBtLab;
    [Layout] public SceneObject m_kPanelWeapon;
    [Layout] public UIWeaponSelectDetail m_kPanelWeaponDetail;
    [Layout] public SceneObject m_kBtnDefaultWeaponObj;
    [Layout] public SceneObject m_kBtnChangeWeapon2;

    private UIWeaponOperation? m_kUIWeaponOperation;

    private static SYSMagicWeapon Weapons => SYSMagicWeapon.Instance();

    private CSVCard.Item? CommandersRow => SYSCardSystem.Instance().FindOneCard(m_nGuid)?.CsvCard;

    public void OnClickWeaponBtn(SceneObject? button) => ShowPanel(m_kPanelWeapon);

    /// <summary>The formula is made for the selected commander.</summary>
    public bool MagicWeaponIsFormulaCurGuid(int formula) =>
        CommandersRow is { } row && CSVMagicWeaponFormula.Instance().GetItem(formula)?.arrTargets.Contains(row.id) == true;

    public bool MagicWeaponIsResonance(int weaponResId) =>
        weaponResId != 0 && CommandersRow is { } row && CSVCardMask.Instance().Resonates(weaponResId, row.id);

    public bool MagicWeaponIsMyCurGuidEquip(int magicweaponguid) => magicweaponguid == Selected?.magicweaponguid;

    /// <summary>
    /// Weapons made for the commander, then those made for another, then the plain ones;
    /// of each the strongest first.
    /// </summary>
    public void NewMagicWeaponSort(List<MagicWeapon> list)
    {
        List<MagicWeapon> sorted =
        [
            .. list.OrderByDescending(weapon => MagicWeaponIsFormulaCurGuid(weapon.FormulaID))
                .ThenBy(weapon => weapon.FormulaID == 0 || CSVMagicWeaponFormula.Instance().GetItem(weapon.FormulaID) is null)
                .ThenByDescending(weapon => Weapons.GetWeaponZhanLiFromMap(weapon.Guid)),
        ];
        list.Clear();
        list.AddRange(sorted);
    }

    public void OnChangeWeapon(SceneObject? button)
    {
        if (CommandersRow is not { } commander || Windows.ShowSelectWeaponUI()?.Get<UIWeaponList>() is not { } picker)
        {
            return;
        }

        var offered = Weapons.GetMagicWeaponList().Values.Where(weapon => !MagicWeaponIsMyCurGuidEquip(weapon.Guid)
            && WeaponStages.Suits(commander.arrWeaponType, weapon.CsvID)).ToList();
        NewMagicWeaponSort(offered);
        picker.SetUiType(UIWeaponList.WeaponListType.NeedCurrent);
        picker.SetWeaponList(offered, "");
        picker.Owner.SetActive(true);
        picker.m_eventOnWeaponSelect += onSelectWeaponOK;
        if (Weapons.GetMagicWeapon(Selected?.magicweaponguid ?? 0) is { } carried)
        {
            picker.SetCurrentWeapon(carried);
        }
    }

    /// <summary>Choosing the weapon that the troop carries takes it off.</summary>
    public void onSelectWeaponOK(List<int> list)
    {
        if (list is not [var guid, ..]
            || Army.Troops.FindIndex(troop => troop.commandercardguid == m_nGuid) is not (>= 0 and var slot))
        {
            return;
        }

        if (guid == 0 || MagicWeaponIsMyCurGuidEquip(guid))
        {
            Weapons.DequipWeapon(slot);
        }
        else if (Army.Troops.Exists(troop => troop.magicweaponguid == guid))
        {
            SYSInfoSystem.ToastKey("UI_Weapon_IsEquip");
        }
        else if (Weapons.GetMagicWeapon(guid) is not null)
        {
            Weapons.EquipWeapon(slot, guid);
        }
    }

    protected void OnWeaponManager()
    {
        if (Selected is null || Weapons.GetMagicWeapon(Selected.magicweaponguid) is not { } weapon)
        {
            SYSInfoSystem.ToastKey(m_nGuid == 0 ? "UI_BUDUI_NotSelect" : "UI_Budui_NoWeapon");
            return;
        }

        m_kUIWeaponOperation = m_kUIWeaponOperation.OrNull() ?? Windows.GetUIWeaponOperation(m_kAnchor);
        m_kUIWeaponOperation.OrNull()?.SetWeapon(weapon);
        m_kUIWeaponOperation.OrNull()?.Owner.SetActive(true);
    }

    private void ShowWeapon(SCDataTroops.OneTroop troop)
    {
        m_kEquipBt.Owner.SetActive(ELimitIndex.LI_Weapon.IsOpen());
        UIPromptManager.BindPromptForButton(m_kEquipBt.Owner, Army.IsWeaponEmpty(troop), false);
        UIPromptManager.BindPrompt(m_kBtnChangeWeapon2, Army.IsWeaponEmpty(troop), false, 0, 0, 1);
        if (!m_kPanelWeapon.Active)
        {
            return;
        }

        var weapon = Weapons.GetMagicWeapon(troop.magicweaponguid);
        m_kBtnDefaultWeaponObj.SetActive(weapon is null);
        m_kPanelWeaponDetail.Owner.SetActive(weapon is not null);
        if (weapon is not null)
        {
            m_kPanelWeaponDetail.SetData(
                weapon, false, MagicWeaponIsFormulaCurGuid(weapon.FormulaID), MagicWeaponIsResonance(weapon.nResonateCardId));
        }
    }
}
