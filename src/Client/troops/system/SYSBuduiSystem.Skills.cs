using System.Globalization;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The unit skills that resonating weapons give, the order of the skills, and the general who lends his soul.</summary>
public partial class SYSBuduiSystem
{
    private readonly Dictionary<int, UnitSkillData> m_kUnitSkillData = [];

    private enum Condition
    {
        Arm = 1,
        Troop = 2,
        Style = 3,
        Gender = 4,
        Country = 5,
    }

    private List<SCDataTroops.OneTroop> TroopsOfPlanCopy => m_kPlanTroopData.GetValueOrDefault(m_nUsingPlan)?.troops ?? [];

    /// <summary>The lower of two spirits: by stars, then by index.</summary>
    public static CSVMagicWeaponSpirit.Item? min(CSVMagicWeaponSpirit.Item? lhs, CSVMagicWeaponSpirit.Item? rhs) =>
        lhs is null || (rhs is not null && (rhs.nStar, rhs.nIndex).CompareTo((lhs.nStar, lhs.nIndex)) <= 0) ? rhs : lhs;

    public UnitSkillData? GetUnitSkillData(int cardGuid) => m_kUnitSkillData.GetValueOrDefault(cardGuid);

    public void SetUnitSkillData()
    {
        m_kUnitSkillData.Clear();
        foreach (var troop in TroopsOfPlanCopy)
        {
            if (ResonantWeapon(troop) is { } weapon && SuitOf(weapon) is { } spirit
                && CSVMagicWeaponResonance.Instance().GetItem(weapon.nResonateLevel) is { } resonance)
            {
                m_kUnitSkillData[troop.commandercardguid] = new UnitSkillData
                {
                    cardGuid = troop.commandercardguid,
                    unitSpirit = spirit,
                    enableSpirit = IsConditionEnable(spirit.nEnableCondition, troop.commandercardguid),
                    unitSkill = CSVUnitSkill.Instance().GetItem(spirit.nSuitID),
                    advanceIndex = Math.Min(resonance.nSpiritSkillLevel, CSVMagicWeaponSpirit.Max_arrSkillAdvanceIndex),
                };
            }
        }

        foreach (var data in m_kUnitSkillData.Values.Where(data => data is { enableSpirit: true, unitSkill: not null }))
        {
            SetUnitSkillCondition(data);
        }
    }

    public void SetUnitSkillCondition(UnitSkillData data)
    {
        var fellows = TroopsOfPlanCopy.Select(troop => GetUnitSkillData(troop.commandercardguid)).OfType<UnitSkillData>()
            .Where(fellow => fellow.unitSkill?.id == data.unitSkill?.id).ToList();
        foreach (var row in (data.unitSkill?.arrCondition ?? []).Select(CSVUnitSkillCondition.Instance().GetItem).OfType<CSVUnitSkillCondition.Item>())
        {
            var meeting = fellows.FindAll(fellow => IsConditionEnable(row.id, fellow.cardGuid));
            data.skillConditions[row.id] = new ConditionItem
            {
                conditionItem = row,
                cardGuids = meeting.ConvertAll(fellow => fellow.cardGuid),
                allCount = meeting.Count(fellow => fellow.enableSpirit),
            };
        }

        data.enableSkill = data.skillConditions.Values.All(condition => condition.IsEnabelCondition);
    }

    public bool IsConditionEnable(int attrid, int cardGuid) =>
        CSVUnitSkillCondition.Instance().GetItem(attrid) is { nParam: var wanted } row && SYSCardSystem.Instance().FindOneCard(cardGuid)?.CsvCard is { } card
        && (Condition)row.nType switch
        {
            Condition.Arm => card.nMiliType == wanted || SysTrainingWarrior.Instance().GetCardTrainingAdvTechType(cardGuid) == wanted,
            Condition.Troop => card.arrTroopID.Contains(wanted),
            Condition.Style => card.nStyle == wanted,
            Condition.Gender => card.nGender == wanted,
            Condition.Country => card.nCountry == wanted,
            _ => false,
        };

    public bool WeaponIsResonance(int weaponGuid) => TroopsOfPlanCopy.Exists(troop => troop.magicweaponguid == weaponGuid && ResonantWeapon(troop) is not null);

    /// <summary>The formula of the troop's weapon is made for its commander.</summary>
    public bool EquipMatchedWeapon(int iPosition) =>
        Troops.ElementAtOrDefault(iPosition) is { magicweaponguid: not 0 } troop && Commander(troop) is { } card
        && SYSMagicWeapon.Instance().GetMagicWeapon(troop.magicweaponguid) is { FormulaID: not 0 } weapon
        && SYSMagicWeapon.Instance().GetAddAttrsWithOutEnhance(card.GetCsvId(), weapon.FormulaID, out var added, out _, out _) && added > 0;

    public void SaveAndSendSkillConfig(List<int> kList, int jianghunCard)
    {
        foreach (var (troop, priority) in Troops.Zip(kList))
        {
            troop.SkillPriority = priority;
        }

        const ProtocolType Id = ProtocolType.CS_SKILL_CONFIG;
        Send(new GameEvent { eventtype = (int)Id, intparam = ForFiveTroops(kList), uintparam = [unchecked((uint)jianghunCard)] }, Id);
    }

    public int GetJianghunIndexByCsvId(EBattleType eBattleType, int nPlanIndex, int nJianghunCsvId) =>
        GetTroopWarriorList(eBattleType, nPlanIndex).FindIndex(warrior => warrior.csvid == nJianghunCsvId);

    /// <summary>A guid; in a global battle a table id.</summary>
    public int GetJianghunCard(EBattleType eBattleType, int nPlanIndex) => IsGlobalBattle(eBattleType)
        ? GetTroopWarriorList(eBattleType, nPlanIndex).Find(warrior => warrior.jianghun_passiveskills is { Count: > 0 })?.csvid ?? 0
        : (int)(m_kTroopData?.jianghunCard ?? 0);

    /// <summary>One of the commanders could lend his soul.</summary>
    public bool IsTroopCardJiangHun() => m_kTroopData?.troops?.Exists(static troop => Commander(troop)?.GetJueXingActive() == true) ?? false;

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

    // The lowest of a weapon's spirits, when all its places hold spirits of one suit.
    private static CSVMagicWeaponSpirit.Item? SuitOf(MagicWeapon weapon)
    {
        var spirits = (weapon.arrWeaponSpirit ?? []).Select(UIMagicWeapon.SpiritRow).ToList();
        return spirits.TrueForAll(spirit => spirit is not null && spirit.nSuitType == spirits[0]!.nSuitType) ? spirits.Aggregate<CSVMagicWeaponSpirit.Item?, CSVMagicWeaponSpirit.Item?>(null, min) : null;
    }
}
