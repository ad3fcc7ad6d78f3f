/*
 * Adds up the power of the commanders in the current troops and keeps the level and binding of
 * each battle formation. Power comes from the card system through PowerOf; CheckNeedUpdateZhanli
 * compares the total with the recorded maximum and sets a flag for others to read. Formation data
 * arrives as triples: one handler stores them, the other takes formations that lost their binding
 * out of the plans.
 */
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The power of the plan in use, and the battle formations that add to it.</summary>
public partial class SYSBuduiSystem
{
    private const int NumbersPerFormation = 3;

    private readonly Dictionary<int, int> m_kBattleFormationLevel = [];
    private readonly Dictionary<int, int> m_kBattleFormationBind = [];
    private bool m_bNeedUpdateZhanli;

    /// <summary>Counts the times that the levels of the battle formations have come.</summary>
    public int FormationChanges { get; private set; }

    /// <summary>
    /// Evaluated anew at each use, so it follows changes in Troops. Guids of 0 or below are left
    /// out.
    /// </summary>
    private IEnumerable<int> Commanders => Troops.Select(troop => troop.commandercardguid).Where(guid => guid > 0);

    public bool IsNeedUpdateZhanli() => m_bNeedUpdateZhanli;

    public void SetNeedUpdateZhanliFlag(bool bFlag) => m_bNeedUpdateZhanli = bFlag;

    public int GetAllTroopSchoolSkillZhanli() => Commanders.Sum(guid => PowerOf(guid, [ECardBonusType.CBT_School]));

    public int GetTotalBattleWarriorZhanli()
    {
        SetUnitSkillData();
        return Commanders.Sum(guid => PowerOf(guid, null)) + GetEquipmentMaxZhanli();
    }

    /// <summary>The strongest commander, of equals the first; -1 for none.</summary>
    public int GetMaxZhanliGuiIDInTroops() =>
        Commanders.Select(guid => (Guid: guid, Power: PowerOf(guid, null))).Prepend((Guid: -1, Power: 0))
            .MaxBy(commander => commander.Power).Guid;

    public void CheckNeedUpdateZhanli()
    {
        // Any difference counts, a drop in power as well as a rise. The flag then stays set until
        // SetNeedUpdateZhanliFlag clears it.
        if (GetTotalBattleWarriorZhanli() != SYSInfoSystem.Instance().GetMaxZhanli())
        {
            PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_Troops);
            m_bNeedUpdateZhanli = true;
        }
    }

    public int GetBattleFormationLevel(int id) => m_kBattleFormationLevel.GetValueOrDefault(id);

    public int GetBattleFormationBind(int id) => m_kBattleFormationBind.GetValueOrDefault(id);

    /// <summary>Takes triples: formation, level, the formation bound to it.</summary>
    public void OnRecBattleFormationLevelData(List<int>? intparam)
    {
        // Rises even for a null or empty list, so it counts calls, not changed levels.
        FormationChanges++;
        foreach (var triple in intparam?.Chunk(NumbersPerFormation) ?? [])
        {
            // An incomplete last chunk is skipped. Formations that aren't in the list keep their
            // earlier values.
            if (triple is [var id, var level, var bound])
            {
                (m_kBattleFormationLevel[id], m_kBattleFormationBind[id]) = (level, bound);
            }
        }
    }

    /// <summary>A formation of rank can't be used without one bound to it.</summary>
    public void OnRecBFData()
    {
        var numbers = PlayerData.Instance().GetDataObject<GameEvent>(DataTypeIndex.DIT_BatFormationUp)?.intparam;
        // Stricter than the handler above: with seven numbers nothing is processed at all.
        if (numbers is null || numbers.Count % NumbersPerFormation != 0)
        {
            return;
        }

        foreach (var triple in numbers.Chunk(NumbersPerFormation))
        {
            // Goes on only for a positive id with binding 0 whose row has a rank above 0: [12, 3,
            // 0] may pass, [12, 3, 5] can't.
            if (triple is not [> 0 and var id, _, 0] || CSVBattleFormation.Instance().GetItem(id) is not { nRank: > 0 })
            {
                continue;
            }

            // The current troops are appended because they may be a separate object from the
            // plans; they may also be null, which the comparison filters out.
            foreach (var plan in m_kPlanTroopData.Values.Append(m_kTroopData).Where(plan => plan?.battle_formation == id))
            {
                (plan!.battle_formation, plan.battle_formation_pos) = (0, [.. new int[ms_troopcount]]);
            }

            UpdatePlanTroopData();
        }
    }

    private static int PowerOf(int guid, List<ECardBonusType>? sources) =>
        SYSCardSystem.Instance().GetCardAbility(guid, null, ECardAbility.CA_Zhanli, out var power, sources, 0) ? power : 0;
}
