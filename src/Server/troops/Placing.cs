using System.Numerics;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Where troops and war equipment stand before a battle, and by which tactics the troops march.</summary>
internal static class Placing
{
    // New troops stand three in front, the first in the middle, and two behind:
    // close enough for the battle's camera to see them all.
    private static readonly (int Row, int Column)[] _firstCells = [(6, 5), (6, 3), (6, 7), (4, 4), (4, 6)];

    public static void Register(Routes routes)
    {
        // The formation screen saves under the same id, with a body that lacks the first field.
        routes.On<CSTroopsBuzhenInfo, CSSetBattleTroop>(
            ProtocolType.CS_TROOPS_BUZHEN_INFO, body => new ProtoReader(body).NextField() == 1, PlaceAll,
            PlaceWarriors, Troops.Send);
        routes.On<EquipmentDeployAsset>(ProtocolType.CS_Save_Equipment_Info, PlaceEquipment, SendEquipment);
    }

    public static SCDataTroops.OneTroop NewTroop(int index)
    {
        var troop = new SCDataTroops.OneTroop();
        Move(troop, FormationField.Troops().CentreOf(_firstCells[index].Row, _firstCells[index].Column));
        return troop;
    }

    public static void SendEquipment(Turn turn) =>
        turn.Send(ProtocolType.SC_Equipment_Deploy_Info, Troops.Of(turn.Player).PlacementOf(Troops.Of(turn.Player).InUse));

    /// <summary>The cells on which a plan's troops may stand: runes can add some.</summary>
    public static FormationCells CellsOf(Player player, SCDataTroops plan) =>
        FormationField.Troops(plan.rune?.Exists(rune => rune != 0) == true
        ? FormationField.AreaOf(RuneAbilities.SetEffects(Power.Army(player, plan).Runes().Select(rune => rune.Set)))
        : null);

    /// <summary>
    /// Gives every troop a cell of its own and a tactic that its commander knows, after commanders,
    /// runes or training have changed. A newcomer yields to those who stand already.
    /// </summary>
    public static void Tidy(Player player, SCDataTroops plan, SCDataTroops.OneTroop? newcomer = null)
    {
        var (cells, taken) = (CellsOf(player, plan), new HashSet<int>());
        foreach (var troop in plan.troops!.Where(troop => troop.commandercardguid != 0).OrderBy(troop => troop == newcomer))
        {
            var place = PlaceOf(troop);
            if (!cells.Holds(place) || !taken.Add(cells.IndexOf(place)))
            {
                var nearest =
                    Enumerable.Range(0, cells.Count).Except(taken)
                        .MinBy(cell => Vector2.DistanceSquared(cells.CentreOf(cell), place));
                taken.Add(nearest);
                Move(troop, cells.CentreOf(nearest));
            }

            if (TacticsOf(player, troop) is [var usual, ..] known && !known.Contains(troop.zhanfa))
            {
                troop.zhanfa = usual;
            }
        }
    }

    /// <summary>Refuses battle positions that lie off a grid or share a cell.</summary>
    public static void CheckCells(FormationCells cells, IReadOnlyList<Vector2> places)
    {
        Refusal.Unless(places.All(cells.Holds), "Troops_OffTheField");
        Refusal.Unless(places.DistinctBy(cells.IndexOf).Count() == places.Count, "Troops_CellTaken");
    }

    /// <summary>Refuses pieces that the player lacks, has too many of, or has put where they can't stand.</summary>
    public static void CheckEquipment(Player player, IReadOnlyList<(int Id, Vector2 Place)> pieces)
    {
        var owned = player.Look<EquipmentAsset>().AssetData ?? [];
        var rows = pieces.Select(
            piece => owned.Exists(held => held.EquipmentTypeID == piece.Id) ? CSVEquipment.Instance().GetItem(piece.Id) : null)
            .Select(row => row?.Family is null ? throw new Refusal(Refusal.NotOwned) : row).ToList();
        var rank = CSVZhanliLevel.Instance().PassedBy(Power.Of(player));
        int[] limits = rank is null ? [] : [rank.nEquipmentLimit1, rank.nEquipmentLimit2, rank.nEquipmentLimit3];
        Refusal.Unless(
            rows.GroupBy(row => row.nEffectID).All(alike => alike.Count() <= alike.First().nLimitCount)
            && rows.CountBy(row => row.Family!.nType).All(type => type.Value <= limits.ElementAtOrDefault(type.Key - 1)),
            "UI_Buzhen_Notice04");

        // The machines' grid is the nearer half of the traps'.
        CheckCells(FormationField.Traps(), [.. pieces.Select(piece => piece.Place)]);
        CheckCells(FormationField.Machines(),
            [.. pieces.Where((_, i) => rows[i].Family!.nType != (int)EEquipmentType.EET_XJ).Select(piece => piece.Place)]);
    }

    private static Vector2 PlaceOf(SCDataTroops.OneTroop troop) => FormationField.ToBattle(new(troop.fx, troop.fy));

    public static void Move(SCDataTroops.OneTroop troop, Vector2 place)
    {
        var relative = FormationField.ToRelative(place);
        (troop.fx, troop.fy) = (relative.X, relative.Y);
    }

    /// <summary>The tactics that the player's soldiers of a kind have learned, the usual one first.</summary>
    public static List<int> TacticsOf(Player player, CSVSoldireTech.Item soldiers)
    {
        var skilled = Runes.Tech(player).soldires![soldiers.nBaseType].level >= CSVSoldireTech.LevelOfAllTactics;
        return [soldiers.nDefaultZhanfa, .. skilled ? soldiers.Tactics : []];
    }

    /// <summary>Those that the commander of a troop can choose from; none without one.</summary>
    public static List<int> TacticsOf(Player player, SCDataTroops.OneTroop troop)
    {
        var training = Shelves.Of(player, troop.commandercardguid);
        return Cards.Find(player, troop.commandercardguid) is { } card && Training.Soldiers(card, training) is { } soldiers
            ? TacticsOf(player, soldiers)
            : [];
    }

    private static void PlaceAll(Turn turn, CSTroopsBuzhenInfo request) =>
        Place(turn, request.positions?.ConvertAll<CSTroopsBuzhenInfo.vector2?>(place => place) ?? []);

    // A troop that is not on the field comes as an entry without a card.
    private static void PlaceWarriors(Turn turn, CSSetBattleTroop request) =>
        Place(turn, request.troopWarrior?.ConvertAll(warrior =>
            warrior.nCsvId == 0
                ? null
                : new CSTroopsBuzhenInfo.vector2 { fx = warrior.fStartPosX, fy = warrior.fStartPosY, zhanfa = warrior.nZhanfa })
            ?? []);

    private static void Place(Turn turn, List<CSTroopsBuzhenInfo.vector2?> places)
    {
        var plan = Troops.Of(turn.Player).InUse;
        foreach (var (troop, place) in plan.troops!.Zip(places))
        {
            if (place is not null && troop.commandercardguid != 0)
            {
                Refusal.Unless(TacticsOf(turn.Player, troop).Contains(place.zhanfa), "Troops_TacticUnknown");
                (troop.fx, troop.fy, troop.zhanfa) = (place.fx, place.fy, place.zhanfa);
            }
        }

        CheckCells(CellsOf(turn.Player, plan), [.. plan.troops!.Where(troop => troop.commandercardguid != 0).Select(PlaceOf)]);
    }

    private static void PlaceEquipment(Turn turn, EquipmentDeployAsset request)
    {
        // A piece that isn't placed has no number for its position.
        var pieces = request.DeployData?.FindAll(piece => !float.IsNaN(piece.fPosx) && !float.IsNaN(piece.fPosy)) ?? [];
        CheckEquipment(
            turn.Player,
            pieces.ConvertAll(piece => (piece.EquipmentTypeID, FormationField.ToBattle(new(piece.fPosx, piece.fPosy)))));
        Troops.Of(turn.Player).Place(Troops.Of(turn.Player).InUse, pieces);
    }
}
