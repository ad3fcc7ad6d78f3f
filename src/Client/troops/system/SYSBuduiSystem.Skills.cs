using System.Globalization;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The unit skills that resonating weapons give, the order of the skills, and the general who lends his soul.</summary>
public partial class SYSBuduiSystem
{
    private readonly Dictionary<int, UnitSkillData> m_kUnitSkillData = [];

    private List<SCDataTroops.OneTroop> TroopsOfPlanCopy => m_kPlanTroopData.GetValueOrDefault(m_nUsingPlan)?.troops ?? [];

    public static CSVMagicWeaponSpirit.Item? min(CSVMagicWeaponSpirit.Item? lhs, CSVMagicWeaponSpirit.Item? rhs) =>
        UnitSkills.Lower(lhs, rhs);

    public UnitSkillData? GetUnitSkillData(int cardGuid) => m_kUnitSkillData.GetValueOrDefault(cardGuid);

    public void SetUnitSkillData()
    {
        m_kUnitSkillData.Clear();
        foreach (var troop in TroopsOfPlanCopy)
        {
            if (Commander(troop) is { } card && ResonantWeapon(troop) is { } weapon
                && (weapon.arrWeaponSpirit ?? []).Select(UIMagicWeapon.SpiritRow).ToList() is var spirits
                && UnitSkills.Of(troop.commandercardguid, card.GetCsvId(), weapon.Record, spirits, IsConditionEnable) is { } data)
            {
                m_kUnitSkillData[troop.commandercardguid] = data;
            }
        }

        foreach (var data in m_kUnitSkillData.Values)
        {
            SetUnitSkillCondition(data);
        }
    }

    public void SetUnitSkillCondition(UnitSkillData data) =>
        UnitSkills.CountFellows(data, m_kUnitSkillData.Values, IsConditionEnable);

    public bool IsConditionEnable(int attrid, int cardGuid) => SYSCardSystem.Instance().FindOneCard(cardGuid) is { } card
        && UnitSkills.Meets(attrid, card.CsvCard, SysTrainingWarrior.Instance().GetCardTrainingAdvTechType(cardGuid));

    public bool WeaponIsResonance(int weaponGuid) =>
        TroopsOfPlanCopy.Exists(troop => troop.magicweaponguid == weaponGuid && ResonantWeapon(troop) is not null);

    /// <summary>The formula of the troop's weapon is made for its commander.</summary>
    public bool EquipMatchedWeapon(int iPosition) =>
        Troops.ElementAtOrDefault(iPosition) is { magicweaponguid: not 0 } troop && Commander(troop) is { } card
        && SYSMagicWeapon.Instance().GetMagicWeapon(troop.magicweaponguid) is { FormulaID: not 0 } weapon
        && SYSMagicWeapon.Instance().GetAddAttrsWithOutEnhance(card.GetCsvId(), weapon.FormulaID, out var added, out _, out _)
        && added > 0;

    public void SaveAndSendSkillConfig(List<int> kList, int jianghunCard)
    {
        foreach (var (troop, priority) in Troops.Zip(kList))
        {
            troop.SkillPriority = priority;
        }

        const ProtocolType Id = ProtocolType.CS_SKILL_CONFIG;
        Send(new GameEvent { eventtype = (int)Id, intparam = ForFiveTroops(kList), uintparam = [unchecked((uint)jianghunCard)] },
            Id);
    }

    public int GetJianghunIndexByCsvId(EBattleType eBattleType, int nPlanIndex, int nJianghunCsvId) =>
        GetTroopWarriorList(eBattleType, nPlanIndex).FindIndex(warrior => warrior.csvid == nJianghunCsvId);

    /// <summary>A guid; in a global battle a table id.</summary>
    public int GetJianghunCard(EBattleType eBattleType, int nPlanIndex) => IsGlobalBattle(eBattleType)
        ? GetTroopWarriorList(eBattleType, nPlanIndex).Find(warrior => warrior.jianghun_passiveskills is { Count: > 0 })?.csvid
            ?? 0
        : (int)(m_kTroopData?.jianghunCard ?? 0);

    /// <summary>One of the commanders could lend his soul.</summary>
    public bool IsTroopCardJiangHun() =>
        m_kTroopData?.troops?.Exists(static troop => Commander(troop)?.GetJueXingActive() == true) ?? false;

    public int GetjianghunCardSkillId(int nCardId)
    {
        if (CSVCard.Instance().GetItem(nCardId) is not { } card)
        {
            DebugEx.LogError($"Error Card csvId：{nCardId}");
            return 0;
        }

        var talent = CSVCardJuexingTalent.Instance().m_kItems.Values.LastOrDefault(row => row.nStyle == card.nStyle);
        var text = (EMiliType)card.nMiliType switch
        {
            EMiliType.MT_QiangBing => talent?.nQiangSkillID,
            EMiliType.MT_GongBing => talent?.nGongSkillID,
            EMiliType.MT_QiBing => talent?.nQiSkillID,
            _ => null,
        };
        if (!int.TryParse(text?.Split('|')[0], CultureInfo.InvariantCulture, out var skill) || skill == 0)
        {
            DebugEx.LogError("Not Find JianghunSkillId");
        }

        return skill;
    }

    private static MagicWeapon? ResonantWeapon(SCDataTroops.OneTroop troop) =>
        SYSMagicWeapon.Instance().GetMagicWeapon(troop.magicweaponguid) is { } weapon
        && CSVCardMask.Instance().Resonates(weapon.nResonateCardId, Commander(troop)?.GetCsvId() ?? -1) ? weapon : null;
}
