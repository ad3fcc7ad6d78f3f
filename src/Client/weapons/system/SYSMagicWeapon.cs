using Shared;
using velmorprotocol;
using static Shared.ProtocolType;

namespace Client;

/// <summary>The player's magic weapons: the store, the requests, and what their answers change.</summary>
public partial class SYSMagicWeapon : Singleton<SYSMagicWeapon>
{
    public const int MAX_SKILL_COUNT = WeaponAbilities.Slots;

    public Dictionary<int, MagicWeapon> m_kWeaponMap = [];

    public CSVMagicWeaponConf.Item m_mwConfig => WeaponPrices.Settings;

    public int MAX_WEAPON_COUNT => SYSInfoSystem.Instance().GetBagLimit(SYSInfoSystem.EExpandType.EET_WEAPON);

    public void Init()
    {
        Listen<SCDataMagicWeapons>(SC_MWEAPON_SYNC_WEAPON, AddWeapon);
        Listen<SCDataMagicWeapons>(SC_MWEAPON_ADD, AddWeapon);
        ListenToNumbers(SC_MWEAPON_DECOMPOSE, OnDecomposed);
        ListenToNumbers(SC_MWEAPON_RECAST, OnRecast);
        ListenToNumbers(SC_MWEAPON_ENHANCE, OnEnhanced);
        ListenToNumbers(SC_MWEAPON_SMRITI, OnLevelsExchanged);
        ListenToNumbers(SC_MWEAPON_LOCK, OnLocked);
        ListenToNumbers(SC_MWEAPON_RESET_SMELT, OnSmeltingReset);

        // The scripts that asked for these set the new values themselves.
        foreach (var id in new[] { SC_MWEAPON_RESONANCE, SC_MWEAPON_STRENGTHEN, SC_MWEAPON_JUEXING })
        {
            MessageDispatcher.Instance().RegeditMsgFunc((int)id, static (_, _) => Changed());
        }

        PlayerData.Instance().SetDataDirtyFlag(DataTypeIndex.DTI_MagicWeapon, 0);
        PlayerData.Instance().SetDataDirtyFlag(DataTypeIndex.DTI_MagicWeaponMaterial, 0);
    }

    /// <summary>All come anew, without those that went while the line was lost.</summary>
    public void OnPlayerEnter() => m_kWeaponMap.Clear();

    public Dictionary<int, MagicWeapon> GetMagicWeaponList() => m_kWeaponMap;

    public MagicWeapon? GetMagicWeapon(int iGuiD) => m_kWeaponMap.GetValueOrDefault(iGuiD);

    public bool EquipWeapon(int iTroopPos, int iWeaponID)
    {
        Send(Wire.Numbers(iTroopPos, iWeaponID), CS_TROOPS_MWEAPON_EUIP);
        return true;
    }

    public bool DequipWeapon(int iTroopPos)
    {
        Send(Wire.Numbers(iTroopPos), CS_TROOPS_MWEAPON_EUIP);
        return true;
    }

    public void Decompose(List<int> kDecList) => Send(Wire.Numbers(kDecList), CS_MWEAPON_DECOMPOSE);

    public void Recast(int iTarWeaponID, int iFormulaID) => Send(Wire.Numbers(iTarWeaponID, iFormulaID), CS_MWEAPON_RECAST);

    /// <param name="nIndex">The passive slot.</param>
    public void Upgrade(int iTarWeaponID, int nIndex) => SendFor(iTarWeaponID, nIndex, CS_MWEAPON_UPGRADE);

    public void Enhance(int iTarWeaponID, int nType) => SendFor(iTarWeaponID, nType, CS_MWEAPON_ENHANCE);

    /// <param name="nIndex">The line.</param>
    public void Smelt(int iTarWeaponID, int nIndex) => SendFor(iTarWeaponID, nIndex, CS_MWEAPON_SMELT);

    /// <param name="nType">0 while the weapon has no lines, afterwards 1.</param>
    public void ResetSmelt(int iTarWeaponID, int nType) => SendFor(iTarWeaponID, nType, CS_MWEAPON_RESET_SMELT);

    /// <summary>Turns the lock the other way.</summary>
    public void OnReqLockWeapon(int guid) => Ask(Wire.Numbers(guid), CS_MWEAPON_LOCK, SC_MWEAPON_LOCK);

    /// <summary>Exchanges the enhance levels.</summary>
    public void OnReqSmritiWeapon(int leftGuid, int rightGuid) =>
        Ask(Wire.Numbers(leftGuid, rightGuid), CS_MWEAPON_SMRITI, SC_MWEAPON_SMRITI);

    /// <summary>A record without a guid is of a weapon that was decomposed as it came.</summary>
    /// <param name="isChat">Somebody shows it, who may be another player.</param>
    public MagicWeapon? ParseWeapon(OneMagicWeapon? protocol, bool isChat)
    {
        if (protocol is not { } told)
        {
            return null;
        }

        var weapon = new MagicWeapon(told.guid, told.csvID, told.formulaID, told.locked, told.guid == 0, false,
            told.nStrengthenLevel, told.nResonanceLevel, told.nResonanceSubtype, told.bJueXing, null);
        weapon.TakeValues(told, told.enhanceLev, isChat);
        return weapon;
    }

    public MagicWeapon? ParseWeaponNormal(OneMagicWeapon? protocol) => ParseWeapon(protocol, false);

    /// <summary>A record to show the weapon to others, who needn't know of its lock.</summary>
    public OneMagicWeapon? FillWeaponProto(MagicWeapon? w)
    {
        var copy = ParseWeaponNormal(w?.Record);
        copy?.SetLockState(false);
        var record = copy?.Record;
        record?.spirits = [.. copy!.BoundSpirits().OfType<SpiritItem>()];
        return record;
    }

    /// <summary>For the scripts, when a weapon's spirits have changed.</summary>
    public void UpDataWeaponSpiritAttr(int weaponId)
    {
        if (GetMagicWeapon(weaponId) is { } weapon)
        {
            weapon.SetSpiritInfo();
            MessageHelper.Broadcast(MessageName.MN_Refresh_Weapon, false, true);
            Changed();
        }
    }

    private static void Changed() => PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_MagicWeapon);

    private static void ListenToNumbers(ProtocolType id, Action<List<int>> hear) =>
        Listen<GameEvent>(id, told => hear(told.intparam ?? []));

    private static void Tell(string notice) => SYSInfoSystem.Instance().AddUIMessageNotice(notice, MessageBoxType.Normal);

    private static void SendFor(int guid, int detail, ProtocolType id)
    {
        if (guid != 0)
        {
            Send(Wire.Numbers(guid, detail), id);
        }
    }

    // Spirits take shares of the enhanced values.
    private static void SetLevel(MagicWeapon weapon, int level)
    {
        weapon.SetEnhanceLev(level);
        weapon.SetSpiritInfo();
    }

    // Also for a sync, which comes in portions: it adds and replaces, and removes nothing.
    private void AddWeapon(SCDataMagicWeapons told)
    {
        foreach (var record in told.weapons ?? [])
        {
            m_kWeaponMap[record.guid] = ParseWeaponNormal(record)!;
        }

        Changed();
    }

    private void OnDecomposed(List<int> guids)
    {
        guids.ForEach(guid => m_kWeaponMap.Remove(guid));
        Changed();
    }

    private void OnRecast(List<int> numbers)
    {
        if (numbers is [var guid, var formula, var row, ..] && GetMagicWeapon(guid) is { } weapon)
        {
            (weapon.FormulaID, weapon.CsvID) = (formula, row == 0 ? weapon.CsvID : row);
            Changed();
        }
    }

    // A weapon that was worth enhancing is locked against a slip of the finger.
    private void OnEnhanced(List<int> numbers)
    {
        if (numbers is [var guid, _, var level, ..] && GetMagicWeapon(guid) is { } weapon)
        {
            SetLevel(weapon, level);
            if (!weapon.GetLockState())
            {
                OnReqLockWeapon(guid);
            }

            Changed();
        }
    }

    private void OnLevelsExchanged(List<int> numbers)
    {
        if (numbers is not [var one, var other, var otherLevel, var oneLevel, ..] || GetMagicWeapon(one) is not { } first)
        {
            return;
        }

        SetLevel(first, oneLevel);
        if (GetMagicWeapon(other) is { } second)
        {
            SetLevel(second, otherLevel);
            Changed();
        }
    }

    private void OnLocked(List<int> numbers)
    {
        if (numbers is [var guid, var state, ..] && GetMagicWeapon(guid) is { } weapon)
        {
            weapon.SetLockState(state == 1);
            MessageHelper.Broadcast(MessageName.MN_Refresh_Weapon, false, true);
            Tell(ConstString.Lan(weapon.GetLockState() ? "UI_MagicWeapoon01" : "UI_MagicWeapoon02", true));
        }
    }

    private static void OnSmeltingReset(List<int> numbers)
    {
        if (numbers is [_, 1, ..])
        {
            Tell(ConstString.Lan("UI_Weapon_Smelt_Reset", true) + ConstString.Lan("UI_Weapon_Notice_Success", true));
        }
    }
}
