using Battle;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Sets a player's war equipment on the field, as the client does for its own battles.</summary>
public static class BattleEquipment
{
    /// <summary>
    /// What places a row of CSVEquipment, with its attributes at their levels, for a side at a point.
    /// The caller's thread must have its tables.
    /// </summary>
    public static Action<CardBattle, int, float, float> Prepare(int equipment, IReadOnlyList<int> levels) => Prepare(
        Armies.Piece(
            CSVEquipment.Instance().GetItem(equipment) ?? throw new InvalidDataException($"There is no equipment {equipment}."),
            levels, default));

    /// <summary>The same for a piece as a battle's inputs have it.</summary>
    public static Action<CardBattle, int, float, float> Prepare(EquipDesc piece)
    {
        var row = CSVEquipmentEffect.Instance().GetItem(piece.csvid)
            ?? throw new InvalidDataException($"There is no equipment effect {piece.csvid}.");
        var grown =
            new EquipEffect { triggerRange = row.fTrigRange, effectRange = row.fEffectRange, effects = EquipBaseEffect.Of(row) };
        piece.growth?.ForEach(growth => grown.Grow(growth.type, growth.value));
        var effects = grown.effects.Where(static effect => effect.type != EquipmentEffect.Create)
            .Select(effect => Effect(row, grown.effectRange, effect)).ToList();
        var machine = grown.effects.Find(static effect =>
            effect.type == EquipmentEffect.Create && CSVEquipmentGolem.Instance().GetItem((int)effect.effect) is not null);
        var machinePassives = CellNumbers.All(CSVZhanfa.Instance().GetItem(0)?.strPassives ?? "");

        return (battle, side, x, y) =>
        {
            var id = battle.CreateEquipment(
                grown.effects.Select(static effect => effect.lifeRound).Append(row.nLifeRound).Max(), x, y);
            var creature = machine is null ? 0 : battle.AddWarrior(Machine(machine, side) with { X = x, Y = y, Equipment = id });
            if (machine is not null)
            {
                Array.ForEach(machinePassives, passive => battle.AddPassive(creature, passive, false));
                battle.AddPassiveValue(creature, (int)machine.param7, (int)machine.param3);
            }

            effects.ForEach(effect => battle.AddEquipmentEffect(id,
                effect with { Side = CardBattle.SideFor(row.nEffectFindSide, side), Creature = creature }));
            battle.SetEquipmentTrigger(id, new EquipmentTrigger
            {
                Type = row.nTrigType,
                Side = CardBattle.SideFor(row.nTrigFindSide, side),
                MaxTargets = row.nMaxTarget,
                Range = Math.Max(1, Fixed.Amount(grown.triggerRange)),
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

    private static EquipmentEffect Effect(CSVEquipmentEffect.Item row, float range, EquipBaseEffect effect) => new()
    {
        Type = effect.type,
        Rounds = effect.lifeRound,
        Effect = Fixed.Rate(effect.effect),
        Param = (int)effect.param1,
        OnCreature = effect.attachToCreature != 0,
        MaxTargets = row.nMaxTarget,
        Range = Fixed.Amount(range),
        Arms = CardBattle.ArmBits(row.nEffectMiliFiter),
    };

    private static WarriorSetup Machine(EquipBaseEffect golem, int owner) => new()
    {
        Side = CardBattle.SideFor((int)golem.param10, owner),
        CsvId = (int)golem.effect,
        TroopId = (int)golem.effect,
        MiliType = (int)golem.param8,
        Force = (int)golem.param2,
        Intelligence = (int)golem.param3,
        Troops = (int)golem.param4,
        Range = golem.param5,
        Speed = (int)golem.param6,
        Skill = (int)golem.param7,
        Ability = CardBattle.AbilityBits((int)golem.param9),
        Level = 1,
        Created = true,
    };
}
