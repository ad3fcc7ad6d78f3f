using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Who serves in the troops of the plan in use, what they carry, and in which order they cast their skills.</summary>
internal static class Appointments
{
    private const int Male = 1;

    public static void Register(Routes routes)
    {
        routes.On<CSTroopsRoleChanged>(ProtocolType.CS_TROOPS_ROLE_CHANGED, Appoint, Troops.Send);
        routes.On<GameEvent>(ProtocolType.CS_TROOPS_MWEAPON_EUIP, Arm, Troops.Send);
        routes.On<GameEvent>(ProtocolType.CS_PLAN_RUNE_CONFIG, ToggleRune, Troops.Send);
        routes.On<GameEvent>(ProtocolType.CS_SKILL_CONFIG, OrderSkills, Troops.Send);
        routes.On<CSTroopsSetSkillPriority>(ProtocolType.CS_REQ_SET_SKILL_PRIORITY, OrderSkill, Troops.Send);
    }

    /// <summary>
    /// Takes from a general's troops, in every plan, what he may no longer have after losing levels or his awakening.
    /// </summary>
    public static void Refit(Turn turn, int guid)
    {
        foreach (var plan in Troops.Of(turn.Player).plans!)
        {
            if (plan.troops!.Find(troop => troop.commandercardguid == guid) is { } troop)
            {
                DropWhatNoLongerFits(turn, plan, troop);
                Troops.SendPlan(turn, plan);
                if (plan == Plan(turn))
                {
                    Troops.Send(turn);
                }
            }
        }
    }

    /// <summary>Takes generals who are about to go out of all plans, and what a troop can't have without its commander.</summary>
    public static void Dismiss(Turn turn, List<int> guids)
    {
        foreach (var plan in Troops.Of(turn.Player).plans!.Where(plan => guids.Exists(guid => Troops.Employs(plan, guid))))
        {
            foreach (var troop in plan.troops!)
            {
                foreach (var role in TroopRoles.All.Where(role => guids.Contains(troop.CardIn(role))))
                {
                    troop.Appoint(role, 0);
                }

                DropWhatNoLongerFits(turn, plan, troop);
            }

            Troops.SendPlan(turn, plan);
        }

        // Where a plan has lost its last commander, another one defends from now on.
        Troops.SendDefenders(turn);
    }

    /// <summary>Refuses an order that gives a slot away twice, or a group more skills than its morale pays for.</summary>
    public static void CheckSkillOrder(IEnumerable<(int Before, int Wanted, int Skill)> troops)
    {
        var needs = troops.Select(troop =>
            (troop.Before, troop.Wanted, CSVSkill.Instance().GetItem(troop.Skill)?.fNeedMoral ?? 0)).ToList();
        Refusal.Unless(SkillOrder.IsSound(needs.Select(troop => troop.Wanted)), "Troops_SkillSlotTwice");
        Refusal.Unless(SkillOrder.IsAffordable(needs), "Troops_TooLittleMorale");
    }

    private static SCDataTroops Plan(Turn turn) => Troops.Of(turn.Player).InUse;

    private static SCDataTroops.OneTroop OpenTroop(Turn turn, int index)
    {
        Refusal.Unless(index >= 0 && index < Limits.Of(turn.Player).IntFlag![(int)ELimitIntIndex.LII_TroopCount],
            "Troops_TroopLocked");
        return Plan(turn).troops![index];
    }

    private static CSVCard.Item? RowOf(Turn turn, int guid) =>
        Cards.Find(turn.Player, guid) is { } card ? CSVCard.Instance().GetItem(card.cardID) : null;

    // The cards of one person, at whatever stars, share a troop id.
    public static bool SamePerson(CSVCard.Item one, CSVCard.Item? other) =>
        other is not null && (one.id == other.id || one.arrTroopID.Intersect(other.arrTroopID).Any(id => id > 0));

    private static bool Bears(Turn turn, SCDataTroops.OneTroop troop, int weapon) =>
        Weapons.Of(turn.Player).weapons!.Find(held => held.guid == weapon) is { } found
        && WeaponStages.Suits(RowOf(turn, troop.commandercardguid)?.arrWeaponType, found.csvID);

    private static void Appoint(Turn turn, CSTroopsRoleChanged request)
    {
        var (plan, troop, role, guid) =
            (Plan(turn), OpenTroop(turn, request.troopindex), (ETroopRoles)request.roletype, request.newroleindex);
        Refusal.Unless(TroopRoles.All.Contains(role), Refusal.Malformed);
        var wasEmpty = troop.commandercardguid == 0;
        troop.Appoint(role, 0);
        if (guid != 0)
        {
            CheckFit(turn, troop, role, guid);
            troop.Appoint(role, guid);
        }

        if (role == ETroopRoles.TR_Chief)
        {
            DropWhatNoLongerFits(turn, plan, troop);
            Placing.Tidy(turn.Player, plan, wasEmpty ? troop : null);
            if (wasEmpty)
            {
                OrderByPlace(plan);
            }

            Troops.SendDefenders(turn);
        }

        Troops.SendPlan(turn, plan);
    }

    /// <summary>
    /// Troops without an order cast by their place. Whoever hasn't arranged another one finds it in his skill order.
    /// </summary>
    public static void OrderByPlace(SCDataTroops plan)
    {
        var troops = plan.troops!.Index().ToList();
        if (troops.TrueForAll(static each =>
            each.Item.SkillPriority == 0 || each.Item.SkillPriority == SkillOrder.FirstOfGroup(each.Index)))
        {
            troops.FindAll(static each => each.Item.commandercardguid != 0)
                .ForEach(static each => each.Item.SkillPriority = SkillOrder.FirstOfGroup(each.Index));
        }
    }

    private static void CheckFit(Turn turn, SCDataTroops.OneTroop troop, ETroopRoles role, int guid)
    {
        var row = RowOf(turn, guid) ?? throw new Refusal(Refusal.NotOwned);
        Refusal.Unless(!Troops.Employs(Plan(turn), guid), "Troops_ServesAlready");
        var beside = role == ETroopRoles.TR_Chief
            ? Plan(turn).troops!.Select(other => other.commandercardguid)
            : TroopRoles.All.Select(troop.CardIn);
        Refusal.Unless(!beside.Any(other => SamePerson(row, RowOf(turn, other))), "Troops_SamePerson");
        if (role != ETroopRoles.TR_Chief)
        {
            Refusal.Unless(IsOpen(turn, troop, role), "Troops_RoleLocked");
            Refusal.Unless(row.nUncommon == 0 && (role != ETroopRoles.TR_Maid || row.nGender != Male), "Troops_Unfit");
        }
    }

    private static bool IsOpen(Turn turn, SCDataTroops.OneTroop troop, ETroopRoles role) =>
        Cards.Find(turn.Player, troop.commandercardguid) is { } commander
        && TroopRoles.IsOpen(role, (int)commander.Quality(), commander.caredLevel);

    // No screen shows what a troop has beyond its commander's reach, so it would be lost to the others.
    private static void DropWhatNoLongerFits(Turn turn, SCDataTroops plan, SCDataTroops.OneTroop troop)
    {
        var commander = RowOf(turn, troop.commandercardguid);
        foreach (var role in TroopRoles.Followers.Where(role =>
            !IsOpen(turn, troop, role) || SamePerson(commander!, RowOf(turn, troop.CardIn(role)))))
        {
            troop.Appoint(role, 0);
        }

        troop.magicweaponguid = Bears(turn, troop, troop.magicweaponguid) ? troop.magicweaponguid : 0;
        troop.SkillPriority = commander is null ? 0 : troop.SkillPriority;
        if (!plan.troops!.Exists(other => other.commandercardguid == plan.jianghunCard)
            || Cards.Find(turn.Player, (int)plan.jianghunCard) is not { juexingActive: true })
        {
            plan.jianghunCard = 0;
        }
    }

    private static void Arm(Turn turn, GameEvent request)
    {
        var (troop, weapon) = (OpenTroop(turn, request.Number(0)), request.Number(1));
        if (weapon != 0)
        {
            Limits.Require(turn, ELimitIndex.LI_Weapon);
            Refusal.Unless(Weapons.Of(turn.Player).weapons!.Exists(held => held.guid == weapon), Refusal.NotOwned);
            Refusal.Unless(!Plan(turn).troops!.Exists(other => other != troop && other.magicweaponguid == weapon),
                "UI_Weapon_IsEquip");
            Refusal.Unless(Bears(turn, troop, weapon), "Troops_WeaponUnfit");
        }

        troop.magicweaponguid = weapon;
        Troops.SendPlan(turn, Plan(turn));
    }

    private static void ToggleRune(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_Rune_System);
        var rune = Runes.Own(turn, request.Number(0));
        var (worn, place) = (Plan(turn).rune!, Runes.Row(rune).nPos - 1);
        worn[place] = worn[place] == rune.iGuid ? 0 : rune.iGuid;
        Runes.TakeOff(turn, Plan(turn), [worn[place]]);
        Troops.SendPlan(turn, Plan(turn));
    }

    private static void OrderSkills(Turn turn, GameEvent request)
    {
        var plan = Plan(turn);
        List<(int Before, int Wanted, int Skill)> order = [];
        foreach (var (index, troop) in plan.troops!.Index())
        {
            var (before, card) = (troop.SkillPriority, Cards.Find(turn.Player, troop.commandercardguid));
            troop.SkillPriority = card is null ? 0 : request.Number(index);
            order.Add((before, troop.SkillPriority, card?.Row() is { } row ? Commanders.SkillOf(card, row) : 0));
        }

        CheckSkillOrder(order);
        plan.jianghunCard = request.uintparam?.FirstOrDefault() ?? 0;
        Refusal.Unless(
            plan.jianghunCard == 0
                || Cards.Commanders(turn.Player).Any(card => card.guid == plan.jianghunCard && card.juexingActive),
            "Troops_NoSoul");
    }

    /// <summary>The n-th in the order begins the n-th group.</summary>
    private static void OrderSkill(Turn turn, CSTroopsSetSkillPriority request)
    {
        Refusal.Unless(request.troopindex is >= 0 and < Troops.Count && request.Priority is > 0 and <= SkillOrder.Groups,
            Refusal.Malformed);
        var (troops, asked) = (Plan(turn).troops!, OpenTroop(turn, request.troopindex));

        // When all troops are to cast in their own order, the client sends no request for one whose slots happen to read as its
        // number.
        foreach (var (index, troop) in troops.Index().Where(each => each.Item.SkillPriority == each.Index + 1).ToList())
        {
            Begin(troop, index);
        }

        Begin(asked, request.Priority - 1);

        // These requests come one by one, so a slot may still be another's.
        void Begin(SCDataTroops.OneTroop troop, int group)
        {
            var slot = troop.commandercardguid == 0 ? 0 : SkillOrder.FirstOfGroup(group);
            troops.ForEach(other => other.SkillPriority &= ~slot);
            troop.SkillPriority = slot;
        }
    }
}
