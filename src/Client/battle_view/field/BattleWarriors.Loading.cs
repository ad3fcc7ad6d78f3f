using System.Numerics;
using Client.Shown;
using Engine;
using Shared;

namespace Client;

/// <summary>From the battle's records to warriors on the field.</summary>
public partial class BattleWarriors
{
    private const int TroopsOfAPlayer = 5;

    /// <summary>How many talents can add to a troop's size.</summary>
    private const int TalentsThatCount = 2;

    public BattleWarriors()
    {
        var battle = SYSBattleSystem.Instance();
        var red = battle.GetInitBattleWarrior(ESide.SIDE_Red, null) ?? [];
        int? seat = battle.IsTeamBattleType(-1) ? SYSBuzhen.Instance().GetGeneralTeamMyPos() : null;
        if (seat is not null)
        {
            renameBuzhenWarriors(red.FindIndex(record => record.nController == seat));
        }

        for (var side = ESide.SIDE_Red; side < ESide.SIDE_Count; side++)
        {
            m_arrMilitaryInfo[(int)side] = Describe(battle.GetInitBattleWarrior(side, null)) is { } army
                ? new WarriorList(army, side)
                : null;
        }

        initPathArrow(red, seat);
        IsInitialized = true;
    }

    /// <summary>None without records or without the damage formula.</summary>
    public static MilitaryDesc? Describe(List<velmorprotocol.WarriorDesc>? records)
    {
        if (records is null || CSVDamageFormula.Instance().GetItem(0) is not { } formula)
        {
            return null;
        }

        var army = new MilitaryDesc();
        foreach (var record in records)
        {
            army.m_SkillData.Add(record.nUnitTacticID != 0);
            army.AddGroupDef(Describe(record, formula.fHPTroopsCoef * MenOf(record)));
        }

        return army;
    }

    private static WarriorDesc? Describe(velmorprotocol.WarriorDesc record, float hp)
    {
        var (type, creature) = ((EMiliType)record.nMiliType, record.createEquipID != 0);
        var model = creature ? CSVEquipmentGolem.Instance().GetItem(record.csvid)?.strModel : WarriorDesc.GetBossModel(type);
        return model is null ? null : new WarriorDesc(
            type, model, creature ? "" : WarriorDesc.GetSoldireModel(type), hp, PlaceOf(record), record.nZhanfa, record.csvid,
            record.nSkillID, 0, record.nAdvLevel, record.nLevel, record.hasMatchWeapon, record.ability, creature, 1,
            creature ? 0 : record.nJoinRound, creature ? 0 : record.nController, record.nCardSkin);
    }

    private static Vector3 PlaceOf(velmorprotocol.WarriorDesc record) => new(record.fStartPosX, 0, record.fStartPosY);

    private static float MenOf(velmorprotocol.WarriorDesc record)
    {
        var lent = record.kNewPassiveSkill?.values?.Select(static pair => pair.key) ?? [];
        var talents = (record.passiveskills ?? []).Concat(lent).Select(CSVPassiveSkill.Instance().GetItem).OfType<CSVPassiveSkill.Item>()
            .Where(row => (EPassiveSkill)row.nType is EPassiveSkill.ES_BingJia or EPassiveSkill.ES_XiongShi)
            .Take(TalentsThatCount).ToList();
        var flat = talents.LastOrDefault(row => row.nType == (int)EPassiveSkill.ES_BingJia)?.fTroopBuffs ?? 0;
        var share = talents.Where(row => row.nType == (int)EPassiveSkill.ES_XiongShi).Sum(row => row.fTroopBuffs);
        return flat + ((1 + share) * record.nTroops);
    }

    /// <summary>
    /// Each player of a team formed his troops up as 1 to 5;
    /// in the fight they stand behind those of the seats before his.
    /// </summary>
    private static void renameBuzhenWarriors(int offset)
    {
        if (offset <= 0)
        {
            return;
        }

        // From the last to the first, so that no object is renamed twice.
        for (var troop = TroopsOfAPlayer; troop >= 1; troop--)
        {
            var root = Battlefield.Current.OrNull()?.m_kSoldrieRoot.OrNull()?.Transform;
            root?.FindChild(TroopOutfit.GroupName(troop, ESide.SIDE_Red))
                ?.Owner.Name = TroopOutfit.GroupName(troop + offset, ESide.SIDE_Red);
            Scenes.Find(TroopOutfit.HolderName(troop, ESide.SIDE_Red))
                ?.Name = TroopOutfit.HolderName(troop + offset, ESide.SIDE_Red);
        }
    }

    /// <summary>In a team only the player's own troops get arrows.</summary>
    private static void initPathArrow(List<velmorprotocol.WarriorDesc> records, int? seat)
    {
        int? first = seat is null ? 0 : null;
        foreach (var (i, record) in records.Index())
        {
            var path = SYSBuduiSystem.Instance().GetPathID(record.nMiliType, record.nZhanfa);
            if (TroopOutfit.HasSoldiers((EMiliType)record.nMiliType) && path > 0 && (seat is null || record.nController == seat))
            {
                first ??= i;
                Battlefield.Current.OrNull()?.GetPathArrow()?.ShowArrow(i - first.Value, PlaceOf(record), path);
            }
        }
    }
}
