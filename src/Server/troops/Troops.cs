using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The plans by which a player's generals are put into five troops.</summary>
internal sealed class Troops
{
    public const int Count = 5;
    private const int Runes = 6;
    private const float Columns = 11;

    // A commander of a higher quality takes followers at any level.
    private const int OpensAll = 4;

    private delegate ref int Role(SCDataTroops.OneTroop troop);

    // Where each role's general stands, and the level that the commander must have passed.
    private static readonly Dictionary<ETroopRoles, (Role Field, int Level)> _roles = new()
    {
        [ETroopRoles.TR_Chief] = (troop => ref troop.commandercardguid, 0),
        [ETroopRoles.TR_Forward] = (troop => ref troop.xianfengcardguid, 14),
        [ETroopRoles.TR_Counsellor] = (troop => ref troop.junshicardguid, 24),
        [ETroopRoles.TR_Maid] = (troop => ref troop.shinvcardguid, 44),
        [ETroopRoles.TR_Assistant] = (troop => ref troop.fujiangcardguid, 34),
    };

    // Arena, plunder and the like each remember which plan defends.
    private static readonly EBattleType[] _battlesWithOwnPlan = [EBattleType.EBT_Arena_PVP, EBattleType.EBT_TopArena, EBattleType.EBT_MERCENARY, EBattleType.EBT_GLOBAL_ARENA, EBattleType.EBT_GLOBAL_ARENA_2, EBattleType.EBT_GLOBAL_ARENA_3];

    public List<SCDataTroops>? plans;

    public int inUse;

    public SCDataTroops InUse => plans![inUse];

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_PLAN_TROOPS, Use, Send);
        routes.On<CSTroopsRoleChanged>(ProtocolType.CS_TROOPS_ROLE_CHANGED, ChangeRole, Send);

        // The formation screen saves under the same id, with a body that lacks the first field.
        routes.On<CSTroopsBuzhenInfo, CSSetBattleTroop>(ProtocolType.CS_TROOPS_BUZHEN_INFO, body => new ProtoReader(body).NextField() == 1, Place, PlaceWarriors, Send);
        routes.On<GameEvent>(ProtocolType.CS_SKILL_CONFIG, OrderSkills, Send);
        routes.On<CSTroopsSetSkillPriority>(ProtocolType.CS_REQ_SET_SKILL_PRIORITY, OrderSkill, Send);
        routes.On<GameEvent>(ProtocolType.CS_PLAN_NAME_CONFIG, Rename);
        routes.AtLogin(LoginStep.Troops, SendAll);
        routes.KeepsCards(Uses);
    }

    /// <summary>The general stands in a troop of any plan.</summary>
    public static bool Uses(Player player, int card) => Of(player).plans!.Exists(plan => plan.troops!.Exists(troop => RolesOf(troop).Contains(card)));

    public static Troops Of(Player player) => player.Part(() => new Troops { plans = [NewPlan(0)] });

    /// <summary>Sends the plan in use.</summary>
    public static void Send(Turn turn) => turn.Send(ProtocolType.SC_TROOPS, Of(turn.Player).InUse);

    /// <summary>Adds the plans that the player's rank allows.</summary>
    public static void OpenPlans(Turn turn)
    {
        var own = Of(turn.Player);
        while (own.plans!.Count < Power.Rank(turn.Player)?.nTroopLimit)
        {
            var plan = NewPlan(own.plans.Count);
            plan.usingplan = own.inUse;
            own.plans.Add(plan);
            turn.Send(ProtocolType.SC_PLAN_TROOPS, plan);
        }
    }

    public static void SendAll(Turn turn)
    {
        foreach (var plan in Of(turn.Player).plans!)
        {
            turn.Send(ProtocolType.SC_PLAN_TROOPS, plan);
        }

        OpenPlans(turn);
        Send(turn);
        turn.Send(ProtocolType.SC_SYSTEM_USING_PLAN, [.. _battlesWithOwnPlan.SelectMany(type => new[] { (int)type, 0 })]);
        turn.Send(ProtocolType.SC_BATTLE_FORMATION_DATA, []);
    }

    private static void Use(Turn turn, GameEvent request)
    {
        var own = Of(turn.Player);
        var index = request.Number(0);
        if (index < 0 || index >= own.plans!.Count)
        {
            throw new Refusal(Refusal.General);
        }

        own.inUse = index;
        foreach (var plan in own.plans)
        {
            plan.usingplan = index;
        }

        turn.Send(ProtocolType.SC_PLAN_TROOPS, own.InUse);
    }

    private static void ChangeRole(Turn turn, CSTroopsRoleChanged request)
    {
        var plan = Of(turn.Player).InUse;
        if (request.troopindex < 0 || request.troopindex >= Limits.Of(turn.Player).IntFlag![(int)ELimitIntIndex.LII_TroopCount]
            || (request.newroleindex != 0 && (Cards.Find(turn.Player, request.newroleindex) is null || plan.troops!.Exists(troop => RolesOf(troop).Contains(request.newroleindex))))
            || !_roles.TryGetValue((ETroopRoles)request.roletype, out var role))
        {
            throw new Refusal(Refusal.General);
        }

        var troop = plan.troops![request.troopindex];

        // A follower may always leave, also when the commander who took him has gone.
        if (request.newroleindex != 0 && role.Level > 0 && !(Cards.Find(turn.Player, troop.commandercardguid) is { } commander && (commander.caredLevel > role.Level || Cards.Quality(commander) > OpensAll)))
        {
            throw new Refusal(Refusal.General);
        }

        role.Field(troop) = request.newroleindex;
        turn.Send(ProtocolType.SC_PLAN_TROOPS, plan);
    }

    private static void Place(Turn turn, CSTroopsBuzhenInfo request)
    {
        foreach (var (troop, position) in Of(turn.Player).InUse.troops!.Zip(request.positions ?? []))
        {
            Put(troop, position.fx, position.fy, position.zhanfa);
        }
    }

    private static void PlaceWarriors(Turn turn, CSSetBattleTroop request)
    {
        foreach (var (troop, warrior) in Of(turn.Player).InUse.troops!.Zip(request.troopWarrior ?? []))
        {
            // A troop that is not on the field comes as an entry without a card, and keeps its place.
            if (warrior.nCsvId != 0)
            {
                Put(troop, warrior.fStartPosX, warrior.fStartPosY, warrior.nZhanfa);
            }
        }
    }

    private static void Put(SCDataTroops.OneTroop troop, float across, float depth, int tactic)
    {
        if (!float.IsFinite(across) || !float.IsFinite(depth))
        {
            throw new Refusal(Refusal.General);
        }

        (troop.fx, troop.fy, troop.zhanfa) = (Math.Clamp(across, 0, 1), Math.Clamp(depth, 0, 1), tactic);
    }

    private static void OrderSkills(Turn turn, GameEvent request)
    {
        foreach (var (troop, priority) in Of(turn.Player).InUse.troops!.Zip(request.intparam ?? []))
        {
            troop.SkillPriority = priority;
        }

        Of(turn.Player).InUse.jianghunCard = request.uintparam?.FirstOrDefault() is > 0 and var card && Cards.Find(turn.Player, (int)card) is not null ? card : 0;
    }

    private static void OrderSkill(Turn turn, CSTroopsSetSkillPriority request)
    {
        if (request is not { troopindex: >= 0 and < Count, Priority: >= 1 and <= Count })
        {
            throw new Refusal(Refusal.General);
        }

        Of(turn.Player).InUse.troops![request.troopindex].SkillPriority = request.Priority;
    }

    private static void Rename(Turn turn, GameEvent request)
    {
        var name = request.Text(0).Trim();
        if (!PlayerName.IsAllowed(name))
        {
            throw new Refusal("InvalidName");
        }

        Of(turn.Player).InUse.planname = name;
        turn.Send(ProtocolType.SC_PLAN_TROOPS, Of(turn.Player).InUse);
    }

    private static IEnumerable<int> RolesOf(SCDataTroops.OneTroop troop) => _roles.Values.Select(role => role.Field(troop));

    public static SCDataTroops NewPlan(int index) => new()
    {
        prototype = (int)ProtocolType.SC_TROOPS,
        planindex = index,
        planname = "",
        rune = [.. new int[Runes]],
        troops = [.. Enumerable.Range(0, Count).Select(troop => new SCDataTroops.OneTroop { fx = ((2 * troop) + 1.5f) / Columns, fy = 0.5f })],
    };
}
