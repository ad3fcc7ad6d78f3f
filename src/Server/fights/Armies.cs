using System.Numerics;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// Builds the sides of battles. Every army stands on the red side until <see cref="Fights.Set"/> turns it, and owes
/// nothing to its source: kept in a part it is a snapshot.
/// </summary>
internal static class Armies
{
    // The table gives what the attributes of equipment grow to in thousandths.
    private const float Thousandths = 1000;

    /// <summary>The army of a player or a bot: of a plan, else of the one that he has chosen for the battle type.</summary>
    public static BattleTroop Of(World world, Player player, EBattleType type, SCDataTroops? plan = null)
    {
        plan ??= Troops.Of(player).For(type);
        var commanders = Commanders.Of(player, plan);
        return new BattleTroop
        {
            pid = (uint)player.Id,
            pname = player.Face.playername,
            head = player.Face.avatarmodel,
            avatarInfo = player.Face.avatarInfo,
            serverid = Bots.HomeServer(world, player),
            zhanli = Power.Army(player, plan).Total(),
            tech = Commanders.Restraint(player),
            warriors = commanders,

            // Only for the call to arms; the rules count each commander's own.
            extramorale = (int)MathF.Round(commanders.Sum(commander => commander.fMorale)),
            equipments = [.. Equipment(player, plan)],
            battle_formation = player.IsBot ? BotArmy.Formation(player) : plan.battle_formation,
            battle_formation_level = new PlayerHoldings(player, plan).Formation(plan.battle_formation).Level,
            battle_formation_pos = [.. plan.battle_formation_pos ?? []],
        };
    }

    /// <summary>
    /// The enemies of a row of CSVLevel, with those of its brothers: in a team battle these stand on either side, in any other
    /// they come later.
    /// </summary>
    public static BattleTroop Of(CSVLevel.Item level)
    {
        List<WarriorDesc> warriors = (EGuanQiaType)level.nType is EGuanQiaType.GQ_Bandit or EGuanQiaType.GQ_Anniver_Bandit
            && (level.nBrother1 | level.nBrother2) != 0
            ? [.. Seated(Brother(level.nBrother1), 0), .. Seated(Enemies(level), 1), .. Seated(Brother(level.nBrother2), 2)]
            : [.. Enemies(level), .. Brother(level.nBrother1), .. Brother(level.nBrother2)];

        // The table has them on the blue side.
        return TurnRound(new BattleTroop
        {
            pname = level.strSectionName,
            zhanli = warriors.Sum(warrior => warrior.ability),
            tech = new TechRestraint { fQiangToQi = 1, fQiToGong = 1, fGongToQiang = 1 },
            warriors = warriors,
        });
    }

    /// <summary>The armies of a team as one side, each before its own seat, under the first one's name.</summary>
    public static BattleTroop Together(IReadOnlyList<BattleTroop> armies)
    {
        foreach (var (seat, army) in armies.Index())
        {
            Seated(army.warriors ??= [], seat);
            army.equipments?.ForEach(piece => piece.posy += FormationField.SeatOffset(seat));
        }

        var side = armies[0];
        side.teammember = [.. armies.Select(static army => (int)army.pid)];
        side.zhanli = armies.Sum(static army => army.zhanli);
        side.warriors = [.. armies.SelectMany(static army => army.warriors!)];
        side.equipments = [.. armies.SelectMany(static army => army.equipments ?? [])];
        side.tech = new TechRestraint
        {
            fQiangToQi = armies.Average(static army => army.tech?.fQiangToQi ?? 1),
            fQiToGong = armies.Average(static army => army.tech?.fQiToGong ?? 1),
            fGongToQiang = armies.Average(static army => army.tech?.fGongToQiang ?? 1),
        };
        return side;
    }

    /// <summary>Rows of CSVLevelWarriors where a row of CSVStrategy puts them.</summary>
    public static List<WarriorDesc> LineUp(IEnumerable<int> ids, int strategy) =>
    [
        .. ids.Select(CSVLevelWarriors.Instance().GetItem).OfType<CSVLevelWarriors.Item>()
            .Zip(CSVStrategy.Instance().PlacesOf(strategy), (row, place) => new WarriorDesc
            {
                csvid = row.id,
                nForce = (int)row.fForce,
                nIntelligence = (int)row.fIntelligence,
                nTroops = (int)row.fTroops,
                ability = 2 * (int)(row.fForce + row.fIntelligence + row.fTroops),
                fMorale = row.fMoral,
                nSkillID = row.nSkill,
                nMiliType = row.nType,
                nNation = row.nCountry,
                gender = row.nGender,
                nLevel = row.nLevel,
                nSoldierLevel = row.nQuality,
                nSpecializationID = row.nSpecializationID,
                nZhanfa = place.Tactic,
                fStartPosX = place.X,
                fStartPosY = place.Z,
                passiveskills =
                [
                    .. new[] { row.nPassiveSkill1, row.nPassiveSkill2, row.nPassiveSkill3 }
                        .Concat(CellNumbers.All(row.strPassiveSkills)).Where(id => id > 0),
                ],
                smeltAttrs = row.strSmeltAttr.Length == 0 ? null : new ValueGroup { values = [.. Pairs(row.strSmeltAttr)] },
            }),
    ];

    /// <summary>Makes an army stronger or weaker, as fatigue or an arena's favour does.</summary>
    public static BattleTroop Times(this BattleTroop army, double factor)
    {
        foreach (var warrior in army.warriors ?? [])
        {
            (warrior.nForce, warrior.nIntelligence, warrior.nTroops) =
                ((int)(warrior.nForce * factor), (int)(warrior.nIntelligence * factor),
                    Math.Max(1, (int)(warrior.nTroops * factor)));
        }

        return army;
    }

    /// <summary>Puts an army on the other side of the field.</summary>
    public static BattleTroop TurnRound(BattleTroop army)
    {
        // Subtracted, since a negative zero would come back from the store as a plain one.
        army.warriors?.ForEach(warrior =>
            (warrior.fStartPosX, warrior.fStartPosY) = (0 - warrior.fStartPosX, 0 - warrior.fStartPosY));
        army.equipments?.ForEach(piece => (piece.posx, piece.posy) = (0 - piece.posx, 0 - piece.posy));
        return army;
    }

    /// <summary>A piece of equipment with its attributes at their levels.</summary>
    public static EquipDesc Piece(CSVEquipment.Item row, IEnumerable<int> levels, Vector2 place) => new()
    {
        csvid = row.nEffectID,
        posx = place.X,
        posy = place.Y,
        growth =
        [
            .. Enumerable.Zip([row.nAttrType1, row.nAttrType2, row.nAttrType3],
                [row.strAttrParam1, row.strAttrParam2, row.strAttrParam3], levels)
                .Where(grown => grown.First != 0)
                .Select(grown =>
                    new EquipGrowth { type = grown.First, value = CellNumbers.All(grown.Second).At(grown.Third) / Thousandths }),
        ],
    };

    private static List<WarriorDesc> Enemies(CSVLevel.Item level)
    {
        var warriors = LineUp([level.nWarrior0, level.nWarrior1, level.nWarrior2, level.nWarrior3, level.nWarrior4],
            level.nStrategy);
        int[] priorities =
            [level.nSkillPriority1, level.nSkillPriority2, level.nSkillPriority3, level.nSkillPriority4, level.nSkillPriority5];
        foreach (var (warrior, priority) in warriors.Zip(priorities))
        {
            (warrior.nSkillPriority, warrior.nJoinRound) = (priority, level.nJoinRound);
            warrior.passiveskills!.AddRange(level.nTroopRuneSkill > 0 ? [level.nTroopRuneSkill] : []);
        }

        if (warriors.Find(warrior => warrior.csvid == level.nJiangHunWarrior) is { } bearer)
        {
            (bearer.is_jianghun_active, bearer.jianghun_passiveskills) = (true, Awakening.Soul(level.nJiangHunId));
        }

        return warriors;
    }

    // 0 means none here, although there is a level 0.
    private static List<WarriorDesc> Brother(int id) =>
        id != 0 && CSVLevel.Instance().GetItem(id) is { } level ? Enemies(level) : [];

    private static List<WarriorDesc> Seated(List<WarriorDesc> team, int seat)
    {
        team.ForEach(warrior =>
            (warrior.nController, warrior.fStartPosY) = (seat, warrior.fStartPosY + FormationField.SeatOffset(seat)));
        return team;
    }

    private static IEnumerable<ValuePair> Pairs(string cell) =>
        cell.Split('|').Select(entry => CellNumbers.All(entry, ' '))
            .Select(pair => new ValuePair { key = pair.At(0), value = pair.At(1) });

    // A piece that isn't placed has no number for its position.
    private static IEnumerable<EquipDesc> Equipment(Player player, SCDataTroops plan) =>
        from placed in Troops.Of(player).PlacementOf(plan).DeployData ?? []
        let owned = player.Look<EquipmentAsset>().AssetData?.Find(piece => piece.EquipmentTypeID == placed.EquipmentTypeID)
        let row = CSVEquipment.Instance().GetItem(placed.EquipmentTypeID)
        where owned is not null && row is not null && float.IsFinite(placed.fPosx + placed.fPosy)
        select Piece(row, owned.AttributeLevel ?? [], FormationField.ToBattle(new(placed.fPosx, placed.fPosy)));
}
