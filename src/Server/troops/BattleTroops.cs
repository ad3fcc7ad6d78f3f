using System.Numerics;
using Shared;
using velmorprotocol;
using static Shared.EBattleType;

namespace Server;

/// <summary>
/// The armies that a player keeps apart from his plans, for the drill, the top team and the global arenas. They are
/// snapshots, and stand on the blue side.
/// </summary>
internal sealed class BattleTroops
{
    private const int MostAsked = 10;

    public List<SCSetBattleTroop>? kept;

    public static void Register(Routes routes)
    {
        routes.On<CSLoadBattleTroop>(ProtocolType.CS_BATTLE_TROOPS_LOAD, Load);
        routes.On<CSCopyBattleTroop>(ProtocolType.CS_BATTLE_TROOPS_COPY, Copy);
        routes.On<CSSetBattleTroop>(ProtocolType.CS_BATTLE_TROOPS_SET, Arrange);
        routes.On<CSChangeBattleTroopOrder>(ProtocolType.CS_BATTLE_TROOPS_CHANGE_ORDER, Reorder);
    }

    public static List<TroopData> Of(Player player, EBattleType type) =>
        [.. player.Look<BattleTroops>().kept?.Where(entry => entry.battleType == (int)type).Select(entry => entry.troopData!)
            ?? []];

    /// <summary>Keeps an army of the red side in place of the one of that index.</summary>
    public static TroopData Keep(Player player, EBattleType type, int index, BattleTroop army, string? name = null)
    {
        var troop = new TroopData
        {
            iTroopIndex = index,
            abstractTroop = PublishedRecord.InShort(army),
            battleTroop = Armies.TurnRound(army),
        };
        troop.abstractTroop.tname = name;
        Store(player, type, [.. Of(player, type).Where(other => other.iTroopIndex != index), troop]);
        return troop;
    }

    private static EBattleType Special(int type) =>
        (EBattleType)type is EBT_TopTeam or EBT_Kungfu or EBT_GLOBAL_ARENA or EBT_GLOBAL_ARENA_2 or EBT_GLOBAL_ARENA_3
            ? (EBattleType)type
            : throw new Refusal(Refusal.Malformed);

    private static void Store(Player player, EBattleType type, List<TroopData> troops)
    {
        var own = player.Part<BattleTroops>();
        own.kept =
        [
            .. own.kept?.Where(entry => entry.battleType != (int)type) ?? [],
            .. troops.Select(troop => new SCSetBattleTroop { battleType = (int)type, troopData = troop }),
        ];
    }

    private static TroopData KeepPlan(Turn turn, EBattleType type, int index, SCDataTroops plan) =>
        Keep(turn.Player, type, index, Armies.Of(turn.World, turn.Player, type, plan), plan.planname);

    // Until one is kept, the plan of that index stands in. A drill's army comes from its pool alone.
    // An army without generals isn't held on to: its plan may have some by now.
    private static TroopData? Find(Turn turn, EBattleType type, int index) =>
        Of(turn.Player, type).Find(troop => troop.iTroopIndex == index && troop.battleTroop?.warriors?.Count > 0)
        ?? (type == EBT_Kungfu ? null : KeepPlan(turn, type, index, Troops.Of(turn.Player).Unlocked(index)));

    private static void Load(Turn turn, CSLoadBattleTroop request)
    {
        var type = Special(request.iBattleType);
        Refusal.Unless(!(request.iTroopIndex?.Count > MostAsked), Refusal.Malformed);
        if (type is not (EBT_Kungfu or EBT_TopTeam))
        {
            GlobalTroops.Of(turn.World, turn.Player);
        }

        var troops = request.iTroopIndex?.Distinct().Select(index => Find(turn, type, index)).OfType<TroopData>().ToList()
            ?? Of(turn.Player, type);
        turn.Send(ProtocolType.SC_BATTLE_TROOPS_LOAD, new SCLoadBattleTroop { iBattleType = (int)type, troopData = troops });
    }

    private static void Copy(Turn turn, CSCopyBattleTroop request)
    {
        Refusal.Unless(request is { dstBattleType: (int)EBT_TopTeam, troopIndex.Count: <= Troops.Count }, Refusal.Malformed);
        Store(turn.Player, EBT_TopTeam, []);
        List<TroopData> troops = [.. request.troopIndex.Select((plan, index) =>
            KeepPlan(turn, EBT_TopTeam, index, Troops.Of(turn.Player).Unlocked(plan)))];
        turn.Send(ProtocolType.SC_BATTLE_TROOPS_COPY,
            new SCCopyBattleTroop { dstBattleType = request.dstBattleType, troopData = troops });
    }

    private static void Reorder(Turn turn, CSChangeBattleTroopOrder request)
    {
        var (type, order) = (Special(request.iBattleType), request.iOrder ?? []);

        // A drill's armies belong each to its theme: another one could have more troops, and generals of an earlier draft.
        Refusal.Unless(type != EBT_Kungfu, Refusal.NotAllowed);
        var troops = Of(turn.Player, type);
        Refusal.Unless(order.Order().SequenceEqual(troops.Select(troop => troop.iTroopIndex).Order()), Refusal.Malformed);
        List<TroopData> moved = [.. troops.OrderBy(troop => order.IndexOf(troop.iTroopIndex))];

        // What is saved later names an army by its place.
        foreach (var (troop, index) in moved.Zip(order.Order().ToList()))
        {
            troop.iTroopIndex = index;
        }

        Store(turn.Player, type, moved);
        turn.Send(ProtocolType.SC_BATTLE_TROOPS_CHANGE_ORDER,
            new SCChangeBattleTroopOrder { iBattleType = (int)type, troopData = Of(turn.Player, type) });
    }

    private static void Arrange(Turn turn, CSSetBattleTroop request)
    {
        var type = Special(request.battleType);
        var troop = Find(turn, type, request.troopIndex) ?? throw new Refusal("Troops_PlanEmpty");
        var (warriors, told) = (troop.battleTroop!.warriors ?? [], request.troopWarrior ?? []);
        Refusal.Unless(told.Select(warrior => warrior.nCsvId).SequenceEqual(warriors.Select(warrior => warrior.csvid)),
            "Troops_OtherGenerals");
        Appointments.CheckSkillOrder(warriors.Zip(told, (warrior, wish) =>
            (warrior.nSkillPriority, wish.nSkillPriority,
                CSVCard.Instance().GetItem(warrior.csvid)?.SkillAt(warrior.nAdvLevel) ?? 0)));
        var area = FormationField.AreaOf(warriors.SelectMany(warrior => warrior.kNewPassiveSkill?.values ?? [])
            .Select(skill => skill.key));
        Placing.CheckCells(FormationField.Troops(area),
            told.ConvertAll(warrior => -new Vector2(warrior.fStartPosX, warrior.fStartPosY)));
        foreach (var (index, (warrior, wish)) in warriors.Zip(told).Index())
        {
            Refusal.Unless(Knows(turn.Player, type, warrior, wish.nZhanfa), "Troops_TacticUnknown");
            (warrior.fStartPosX, warrior.fStartPosY) = (wish.fStartPosX, wish.fStartPosY);
            (warrior.nZhanfa, warrior.nSkillPriority) = (wish.nZhanfa, wish.nSkillPriority);
            warrior.jianghun_passiveskills = index == request.jianghunIndex ? SoulOf(turn.Player, warrior) : null;
        }

        troop.battleTroop.equipments = type == EBT_Kungfu
            ? troop.battleTroop.equipments
            : Equipment(turn.Player, request.troopEquip ?? []);
        turn.Player.Part<BattleTroops>();
        turn.Send(ProtocolType.SC_BATTLE_TROOPS_SET, new SCSetBattleTroop { battleType = (int)type, troopData = troop });
    }

    // A drill's soldiers are all of the highest level.
    public static bool Knows(Player player, EBattleType type, WarriorDesc warrior, int tactic) =>
        CSVSoldireTech.Instance().Untrained(warrior.nMiliType) is { } soldiers
        && (type == EBT_Kungfu ? soldiers.Tactics.Contains(tactic) : Placing.TacticsOf(player, soldiers).Contains(tactic));

    public static List<int>? SoulOf(Player player, WarriorDesc warrior) =>
        warrior.is_jianghun_active
            && Cards.Of(player).cards!.Find(card => card.cardID == warrior.csvid && card.juexingActive) is { } awakened
            ? Awakening.Soul(Awakening.Skill(awakened))
            : null;

    // A piece is named by its effect, and has the stars and levels that the player's has now. The army may have kept one
    // that was taken apart since: it is left out, or the army could never be arranged again.
    private static List<EquipDesc> Equipment(Player player, List<TroopEquip> told)
    {
        var pieces = Held(player, told.Select(static piece => (piece.nCsvId, new Vector2(piece.fPosX, piece.fPosY))));
        Placing.CheckEquipment(player, pieces.ConvertAll(piece => (piece.Held.EquipmentTypeID, -piece.Place)));
        return pieces.ConvertAll(Grown);
    }

    /// <summary>The same pieces with the levels that they have now.</summary>
    public static List<EquipDesc> Renewed(Player player, List<EquipDesc> pieces) =>
        Held(player, pieces.Select(static piece => (piece.csvid, new Vector2(piece.posx, piece.posy)))).ConvertAll(Grown);

    private static EquipDesc Grown((EquipmentAssetData Held, Vector2 Place) piece) => Armies.Piece(
        CSVEquipment.Instance().GetItem(piece.Held.EquipmentTypeID)!, piece.Held.AttributeLevel ?? [], piece.Place);

    private static List<(EquipmentAssetData Held, Vector2 Place)> Held(Player player, IEnumerable<(int Effect, Vector2 Place)> told)
    {
        var owned = player.Look<EquipmentAsset>().AssetData ?? [];
        return
        [
            .. from piece in told
               let held = owned.Find(held => CSVEquipment.Instance().GetItem(held.EquipmentTypeID)?.nEffectID == piece.Effect)
               where held is not null
               select (held, piece.Place),
        ];
    }
}
