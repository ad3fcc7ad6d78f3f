using Battle;
using Server;
using Shared;
using velmorprotocol;

namespace BattleTrials;

/// <summary>Armies that the game's own tables give: generals as a player gathers them, and the enemies of a level.</summary>
internal static class GameArmies
{
    private const int Archer = 1;
    private const float FrontRow = -46;
    private const float BackRow = -61;
    private const float Abreast = 16;

    /// <summary>Every general that can be recruited.</summary>
    public static CSVCard.Item[] Generals() =>
        [.. CSVCard.Instance().m_kItems.Values.Where(card => card is { nOnlyAvatar: 0, nUncommon: 0 })];

    public static int UsualTactic(int arm) => 1 + (2 * arm);

    /// <summary>These generals with their skills, talents and rage, the archers behind the others.</summary>
    /// <param name="otherTactic">The tactic of this arm's generals, where it isn't their usual one.</param>
    public static TrialArmy Of(IReadOnlyList<CSVCard.Item> generals, int level, (int Arm, int Tactic)? otherTactic = null) => new("generals", [..
        from row in generals.GroupBy(card => card.nMiliType == Archer)
        from placed in row.Index()
        select General(placed.Item, level, otherTactic is var (arm, tactic) && arm == placed.Item.nMiliType ? tactic : UsualTactic(placed.Item.nMiliType),
            row.Key ? BackRow : FrontRow, (placed.Index - ((row.Count() - 1) / 2f)) * Abreast)]);

    /// <summary>
    /// An order by chance in which every id has its own place: a new general joins some armies and leaves all others as they are.
    /// </summary>
    public static Func<int, ulong> Order(Random random)
    {
        var draw = (ulong)random.Next() << 32;
        return id =>
        {
            // Mixes the bits, so that the places of neighbouring ids have nothing to do with each other.
            var place = draw | (uint)id;
            place = (place ^ (place >> 30)) * 0xBF58476D1CE4E5B9;
            place = (place ^ (place >> 27)) * 0x94D049BB133111EB;
            return place ^ (place >> 31);
        };
    }

    /// <summary>These generals, in an order by chance.</summary>
    public static CSVCard.Item[] Shuffled(IEnumerable<CSVCard.Item> generals, Random random)
    {
        var order = Order(random);
        return [.. generals.OrderBy(card => order(card.id))];
    }

    /// <summary>One general for each of these arms, nobody twice.</summary>
    public static List<CSVCard.Item> Draw(IEnumerable<int> arms, IEnumerable<CSVCard.Item> generals, Random random)
    {
        var free = Shuffled(generals, random).GroupBy(static card => card.nMiliType)
            .ToDictionary(static arm => arm.Key, static arm => new Queue<CSVCard.Item>(arm));
        return [.. arms.Select(arm => free[arm].Dequeue())];
    }

    /// <summary>Five generals of any arm, of three qualities that follow each other, at any level that these reach.</summary>
    public static TrialArmy Draw(Random random, int best) =>
        Of(Shuffled(Generals().Where(card => card.nQuality <= best && card.nQuality >= best - 2), random)[..5],
            1 + (25 * (best - 3)) + random.Next(25));

    /// <summary>The rows of a level's enemies, in the order of its strategy.</summary>
    public static IEnumerable<CSVLevelWarriors.Item> Enemies(CSVLevel.Item level) =>
        level.Warriors().Select(CSVLevelWarriors.Instance().GetItem).OfType<CSVLevelWarriors.Item>();

    /// <summary>The enemies bring their ground along: equipment, weather, the time limit and a master's goal.</summary>
    public static TrialArmy Of(CSVLevel.Item level)
    {
        var weather = CSVChapter.Instance().GetItem(level.nMap)?.nWeatherPool ?? 0;
        var master = CSVMasterLevel.Instance().GetItem(level.id);
        var pieces = CSVLevelEquipmentInfo.Instance().m_kItems.Values.Where(piece => piece.nLevelID == level.id)
            .Select(piece =>
                (Place: BattleEquipment.Prepare(new EquipDesc { csvid = piece.nEquipmentEffectID }), piece.fPosX, piece.fPosY))
            .ToList();
        return new TrialArmy(level.strSectionName, Of(Armies.Of(level).warriors!))
        {
            Equip = (battle, side, facing) =>
            {
                (battle.WeatherPool, battle.RoundLimit) = (weather, level.nVictoryCondition);
                pieces.ForEach(piece => piece.Place(battle, side, -piece.fPosX * facing, -piece.fPosY * facing));
                if (master is not null)
                {
                    battle.AddStarCondition(master.arrExWarriors[0], master.arrStarType[0], master.arrStarValue[0]);
                }
            },
        };
    }

    /// <summary>Those who fight beside the player in a master level.</summary>
    public static List<TrialWarrior> Guests(CSVLevel.Item level) =>
        CSVMasterLevel.Instance().GetItem(level.id) is { } master
            ? Of(MasterLevels.Guests(master))
            : [];

    /// <summary>A warrior with the speed, range and passives of its tactic.</summary>
    public static TrialWarrior Drilled(WarriorSetup setup, IEnumerable<int> passives)
    {
        var tactic = CSVZhanfa.Instance().GetItem(setup.Tactic) ?? throw new InvalidDataException($"no tactic {setup.Tactic}");
        return new TrialWarrior(
            setup with { Speed = tactic.fMoveSpeed, Range = tactic.fAttackRange },
            [.. passives.Where(id => id > 0),
                .. tactic.strPassives.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)]);
    }

    private static List<TrialWarrior> Of(IEnumerable<WarriorDesc> warriors) => [.. warriors.Select(static warrior =>
        Drilled(Referee.Setup(0, warrior, CSVZhanfa.Instance().GetItem(warrior.nZhanfa)!), warrior.passiveskills ?? [])
            with { Soul = [.. warrior.jianghun_passiveskills ?? []] })];

    private static TrialWarrior General(CSVCard.Item card, int level, int tactic, float x, float y)
    {
        var values = CardAbilities.Base(new() { cardID = card.id, caredLevel = level });
        var setup = new WarriorSetup
        {
            CsvId = card.id,
            MiliType = card.nMiliType,
            Level = level,
            Force = values.Force,
            Intelligence = values.Intelligence,
            Troops = values.Troops,
            Skill = card.nNormalSkill,
            Tactic = tactic,
            Gender = card.nGender,
            Nation = card.nCountry,
            Quality = card.nQuality,
            Specialization = card.nSpecializationID,
            X = x,
            Y = y,
        };
        return Drilled(setup, [card.nPassiveSkill1, card.nPassiveSkill2, card.nPassiveSkill3]);
    }
}
