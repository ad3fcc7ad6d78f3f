using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The plans by which a player's generals are put into five troops, and which of them are in use and defend.</summary>
internal sealed class Troops
{
    public const int Count = 5;
    public const int Runes = 6;

    // Five plans open with the power level; the others are bought.
    private const int PlansByPower = 5;
    private const int MostPlans = 10;
    private const int ExtraPlansRow = 1;
    private const int LongestName = 10;

    private static readonly EBattleType[] _globalArenas =
        [EBattleType.EBT_GLOBAL_ARENA, EBattleType.EBT_GLOBAL_ARENA_2, EBattleType.EBT_GLOBAL_ARENA_3];
    private static readonly EBattleType[] _defended =
        [EBattleType.EBT_Arena_PVP, EBattleType.EBT_TopArena, EBattleType.EBT_MERCENARY, .. _globalArenas];

    public List<SCDataTroops>? plans;

    public int inUse;

    /// <summary>The plan, counted from 1, that comes back into use after the one in use has only been arranged; 0 for none.</summary>
    public int lent;

    /// <summary>The top arena's defence is about to be arranged: the plan that is put in use for it is only lent.</summary>
    public bool lends;

    /// <summary>By plan: where its war equipment stands.</summary>
    public List<EquipmentDeployAsset>? placements;

    /// <summary>The plan that defends a battle type, by that type; the first where none was chosen.</summary>
    public List<ValuePair>? defenders;

    /// <summary>The battle type for which a formation was last saved without a battle.</summary>
    public int savedFor;

    public SCDataTroops InUse => plans![inUse];

    /// <summary>For a battle before which nobody is asked: the plan in use, unless it has no commander.</summary>
    public SCDataTroops Ready => OrStandIn(InUse);

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_PLAN_TROOPS, Use, Send);
        routes.On(ProtocolType.CS_UNLOCK_TROOP_PLAN, Unlock);
        routes.On<GameEvent>(ProtocolType.CS_PLAN_NAME_CONFIG, Rename);
        routes.On<GameEvent>(ProtocolType.CS_COPY_TROOPS, Copy);
        routes.On<GameEvent>(ProtocolType.CS_SET_SYSTEM_USING_PLAN, ChooseDefenders, SendDefenders);
        routes.On<GameEvent>(ProtocolType.CS_BUZHEN_TYPE, NoteSave);
        routes.AtLogin(LoginStep.Troops, SendAll);
        routes.KeepsCards(static (player, card) => Employs(Of(player).InUse, card));
        routes.KeepsCards(Uses, letsGo: true);
    }

    public static Troops Of(Player player) => player.Part(() => new Troops { plans = [NewPlan(0)] });

    public static SCDataTroops NewPlan(int index) => new()
    {
        prototype = (int)ProtocolType.SC_TROOPS,
        planindex = index,
        planname = "",
        rune = [.. new int[Runes]],
        troops = [.. Enumerable.Range(0, Count).Select(Placing.NewTroop)],
    };

    /// <summary>The general stands in a troop of any plan.</summary>
    public static bool Uses(Player player, int card) => Of(player).plans!.Exists(plan => Employs(plan, card));

    public static bool Employs(SCDataTroops plan, int card) =>
        plan.troops!.Exists(troop => TroopRoles.All.Any(role => troop.CardIn(role) == card));

    /// <summary>Sends the plan in use.</summary>
    public static void Send(Turn turn)
    {
        Placing.Tidy(turn.Player, Of(turn.Player).InUse);
        turn.Send(ProtocolType.SC_TROOPS, Of(turn.Player).InUse);
    }

    public static void SendPlan(Turn turn, SCDataTroops plan)
    {
        Placing.Tidy(turn.Player, plan);
        turn.Send(ProtocolType.SC_PLAN_TROOPS, plan);
    }

    /// <summary>Adds the plans that the player's rank allows.</summary>
    public static void OpenPlans(Turn turn)
    {
        while (Of(turn.Player).plans!.Count < Power.Rank(turn.Player)?.nTroopLimit)
        {
            AddPlan(turn);
        }
    }

    /// <summary>The plan that a request names.</summary>
    public SCDataTroops Unlocked(int index) => plans!.ElementAtOrDefault(index) ?? throw new Refusal("UI_Budui_Plan_Tip006");

    /// <summary>
    /// The plan that defends a battle type; for any other type the one in use. While the chosen one has no commander, the
    /// first that has one stands in.
    /// </summary>
    public SCDataTroops For(EBattleType type) => _defended.Contains(type)
        ? OrStandIn(plans![defenders?.Find(pair => pair.key == (int)type)?.value ?? 0])
        : InUse;

    public EquipmentDeployAsset PlacementOf(SCDataTroops plan) => placements?.ElementAtOrDefault(plan.planindex) ?? new();

    public void Place(SCDataTroops plan, IEnumerable<EquipmentDeployData> pieces)
    {
        placements = [.. plans!.Select(PlacementOf)];
        placements[plan.planindex] = new EquipmentDeployAsset
        {
            DeployData = [.. pieces.Select(piece =>
                new EquipmentDeployData { EquipmentTypeID = piece.EquipmentTypeID, fPosx = piece.fPosx, fPosy = piece.fPosy })],
        };
    }

    private static bool HasCommander(SCDataTroops plan) => plan.troops!.Exists(troop => troop.commandercardguid != 0);

    private SCDataTroops OrStandIn(SCDataTroops chosen) =>
        HasCommander(chosen) ? chosen : plans!.Find(HasCommander) ?? chosen;

    private static void SendAll(Turn turn)
    {
        var own = Of(turn.Player);
        if (own.lent > 0)
        {
            own.PutInUse(own.lent - 1);
        }

        (own.lent, own.lends) = (0, false);

        // Plans from before troops came into the order by themselves show it, too.
        own.plans!.ForEach(Appointments.OrderByPlace);
        own.plans.ForEach(plan => SendPlan(turn, plan));
        OpenPlans(turn);
        Send(turn);
        SendDefenders(turn);
        BattleFormations.Send(turn);
    }

    public static void SendDefenders(Turn turn) =>
        turn.Send(ProtocolType.SC_SYSTEM_USING_PLAN,
            [.. _defended.SelectMany(type => new[] { (int)type, Of(turn.Player).For(type).planindex })]);

    private static void AddPlan(Turn turn)
    {
        var own = Of(turn.Player);
        var plan = NewPlan(own.plans!.Count);
        plan.usingplan = own.inUse;
        own.plans.Add(plan);
        SendPlan(turn, plan);
    }

    private static void Use(Turn turn, GameEvent request)
    {
        var own = Of(turn.Player);
        var next = own.Unlocked(request.Number(0)).planindex;

        // While the defence is arranged, no other plan can be chosen: this ends it. The game may name one that it last heard of
        // before the player chose another.
        (own.lent, own.lends, next) = own.lent > 0 ? (0, false, own.lent - 1) : (own.lends ? own.inUse + 1 : 0, false, next);
        own.PutInUse(next);
        SendPlan(turn, own.InUse);

        // Before the troops, on whose arrival the formation field is rebuilt.
        Placing.SendEquipment(turn);
    }

    private void PutInUse(int plan)
    {
        inUse = plan;
        plans!.ForEach(other => other.usingplan = plan);
    }

    private static void NoteSave(Turn turn, GameEvent request)
    {
        Refusal.Unless(request.uintparam is [var type] && Enum.IsDefined((EBattleType)type), Refusal.Malformed);
        var own = Of(turn.Player);
        own.savedFor = (int)request.uintparam[0];

        // It is said when the defence is saved, too, but then its plan is lent.
        own.lends = own is { savedFor: (int)EBattleType.EBT_TopArena, lent: 0 };
    }

    private static void Unlock(Turn turn)
    {
        var (next, terms) = (Of(turn.Player).plans!.Count, CSVMercenaryConf.Instance().GetItem(ExtraPlansRow));
        Refusal.Unless(next < MostPlans, Refusal.AtHighest);
        Refusal.Unless(next >= PlansByPower, "UI_Budui_Plan_Tip005");
        Refusal.Unless(terms is not null && Power.Of(turn.Player) >= terms.nUnlockZhanliLimit, Refusal.NotOpen);
        Assets.Pay(turn, ERewardType.RT_Money, terms.arrUnlockDimond[next - PlansByPower]);
        Assets.Send(turn);
        AddPlan(turn);
    }

    private static void Rename(Turn turn, GameEvent request)
    {
        var name = request.Text(0).Trim();
        Refusal.Unless(name.Length is > 0 and <= LongestName && PlayerName.IsDecent(name), "InvalidName");
        Of(turn.Player).InUse.planname = name;
        SendPlan(turn, Of(turn.Player).InUse);
        Send(turn);
    }

    // The copy keeps its own name.
    private static void Copy(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_CopyTroop);
        var own = Of(turn.Player);
        var (from, to) = (own.Unlocked(request.Number(0)), own.Unlocked(request.Number(1)));
        Refusal.Unless(from != to, Refusal.Malformed);
        Refusal.Unless(HasCommander(from), "Troops_PlanEmpty");
        var serializer = new velmorSerializer();
        var copy = (SCDataTroops)serializer.Deserialize(
            new MemoryStream([.. serializer.Serialize(from)]), null, typeof(SCDataTroops))!;

        // A rune is in one place only, so each plan keeps its own.
        (copy.planindex, copy.planname, copy.rune) = (to.planindex, to.planname, to.rune);
        own.plans![to.planindex] = copy;
        own.Place(copy, own.PlacementOf(from).DeployData ?? []);
        SendPlan(turn, copy);
        if (copy == own.InUse)
        {
            Placing.SendEquipment(turn);
            Send(turn);
        }
    }

    private static void ChooseDefenders(Turn turn, GameEvent request) =>
        Defend(turn, (EBattleType)request.Number(0), request.intparam?.Skip(1) ?? []);

    public static void DefendGlobalArenas(Turn turn, IEnumerable<int> plans) => Defend(turn, _globalArenas[0], plans);

    // One plan for one battle type, or three for the three global arenas.
    private static void Defend(Turn turn, EBattleType first, IEnumerable<int> plans)
    {
        var own = Of(turn.Player);
        var chosen = plans.Select(own.Unlocked).ToList();
        EBattleType[] types = chosen.Count == 1 || !_globalArenas.Contains(first) ? [first] : _globalArenas;
        Refusal.Unless(_defended.Contains(first) && chosen.Count == types.Length, Refusal.Malformed);
        Refusal.Unless(chosen.TrueForAll(HasCommander), "Troops_PlanEmpty");
        own.defenders =
        [
            .. own.defenders?.Where(pair => !types.Contains((EBattleType)pair.key)) ?? [],
            .. types.Zip(chosen, (type, plan) => new ValuePair { key = (int)type, value = plan.planindex }),
        ];
    }
}
