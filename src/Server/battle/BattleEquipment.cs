using Battle;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Sets a player's war equipment on the field, as the client does for its own battles.</summary>
public static class BattleEquipment
{
    private const int TriggerRange = 1;
    private const int EffectRange = 2;
    private const int MachineForce = 500;
    private const int MachineIntelligence = 501;
    private const int MachineTroops = 502;
    private const int MachineRange = 503;

    /// <summary>What places a row of CSVEquipment, with its attributes at their levels, for a side at a point. The caller's thread must have its tables.</summary>
    public static Action<CardBattle, int, float, float> Prepare(int equipment, IReadOnlyList<int> levels) => Prepare(
        Armies.Piece(CSVEquipment.Instance().GetItem(equipment) ?? throw new InvalidDataException($"There is no equipment {equipment}."), levels, default));

    /// <summary>The same for a piece as a battle's inputs have it.</summary>
    public static Action<CardBattle, int, float, float> Prepare(EquipDesc piece)
    {
        var row = CSVEquipmentEffect.Instance().GetItem(piece.csvid) ?? throw new InvalidDataException($"There is no equipment effect {piece.csvid}.");
        var grown = (piece.growth ?? []).ToDictionary(growth => growth.type, growth => growth.value);
        var effects = Effects(row, grown).ToList();
        var machine = effects.Find(effect => effect.Type == EquipmentEffect.Create) is { } makes ? CSVEquipmentGolem.Instance().GetItem((int)(makes.Effect / Fixed.One)) : null;
        effects.RemoveAll(effect => effect.Type == EquipmentEffect.Create);
        var machinePassives = CellNumbers.All(CSVZhanfa.Instance().GetItem(0)?.strPassives ?? "");

        return (battle, side, x, y) =>
        {
            var id = battle.CreateEquipment(effects.Select(effect => effect.Rounds).Append(row.nLifeRound).Max(), x, y);
            var creature = machine is null ? 0 : battle.AddWarrior(Machine(machine, grown, side) with { X = x, Y = y, Equipment = id });
            if (machine is not null)
            {
                Array.ForEach(machinePassives, passive => battle.AddPassive(creature, passive, false));
                battle.AddPassiveValue(creature, machine.nSkill, (int)grown.GetValueOrDefault(MachineIntelligence, machine.nZhi));
            }

            effects.ForEach(effect => battle.AddEquipmentEffect(id, effect with { Side = CardBattle.SideFor(row.nEffectFindSide, side), Creature = creature }));
            battle.SetEquipmentTrigger(id, new EquipmentTrigger
            {
                Type = row.nTrigType,
                Side = CardBattle.SideFor(row.nTrigFindSide, side),
                MaxTargets = row.nMaxTarget,
                Range = Math.Max(1, Fixed.Amount(grown.GetValueOrDefault(TriggerRange, row.fTrigRange))),
                Arms = CardBattle.ArmBits(row.nTrigMiliFiter),
                Param1 = Fixed.Rate(row.fTrigParam1),
                Param2 = Fixed.Rate(row.fTrigParam2),
            });
            if (effects.Count == 0)
            {
                battle.RemoveEquipment(id);
            }
        };
    }

    private static IEnumerable<EquipmentEffect> Effects(CSVEquipmentEffect.Item row, Dictionary<int, float> grown)
    {
        (int Type, int Rounds, int Param, float Value, int Attached)[] slots =
        [
            (row.nEffectType1, row.nEffectRound1, row.nAttrType1, row.fEffect1, row.nAttachToCreature1), (row.nEffectType2, row.nEffectRound2, row.nAttrType2, row.fEffect2, row.nAttachToCreature2),
            (row.nEffectType3, row.nEffectRound3, row.nAttrType3, row.fEffect3, row.nAttachToCreature3), (row.nEffectType4, row.nEffectRound4, row.nAttrType4, row.fEffect4, row.nAttachToCreature4),
        ];

        // An attribute's hundreds name the effect's type; the one behind that of a lasting effect's value is its length.
        return from slot in slots
               where slot.Type != 0
               let attribute = slot.Type switch
               {
                   EquipmentEffect.Damage or EquipmentEffect.Cure => (slot.Type * 100) + Math.Sign(slot.Rounds),
                   EquipmentEffect.Buff => (slot.Type * 100) + (2 * slot.Param),
                   EquipmentEffect.Morale => slot.Type * 100,
                   _ => int.MinValue,
               }
               select new EquipmentEffect
               {
                   Type = slot.Type,
                   Rounds = slot.Rounds == 0 ? 0 : (int)grown.GetValueOrDefault(attribute + 1, slot.Rounds),
                   Effect = Fixed.Rate(grown.GetValueOrDefault(attribute, slot.Value)),
                   Param = slot.Param,
                   OnCreature = slot.Attached != 0,
                   MaxTargets = row.nMaxTarget,
                   Range = Fixed.Amount(grown.GetValueOrDefault(EffectRange, row.fEffectRange)),
                   Arms = CardBattle.ArmBits(row.nEffectMiliFiter),
               };
    }

    private static WarriorSetup Machine(CSVEquipmentGolem.Item row, Dictionary<int, float> grown, int owner) => new()
    {
        Side = CardBattle.SideFor(row.nSide, owner),
        CsvId = row.id,
        TroopId = row.id,
        MiliType = row.nMilitype,
        Force = (int)grown.GetValueOrDefault(MachineForce, row.nWu),
        Intelligence = (int)grown.GetValueOrDefault(MachineIntelligence, row.nZhi),
        Troops = (int)grown.GetValueOrDefault(MachineTroops, row.nBing),
        Range = grown.GetValueOrDefault(MachineRange, row.nAttackRange),
        Speed = row.nSpeed,
        Skill = row.nSkill,
        Ability = CardBattle.AbilityBits(row.nAbility),
        Level = 1,
        Created = true,
    };
}
