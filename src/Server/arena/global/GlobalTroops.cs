using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The three troops with which somebody enters the grand arena. They are counted from 1.</summary>
internal static class GlobalTroops
{
    public const int Count = 3;

    private static readonly velmorSerializer _serializer = new();

    public static EBattleType TypeOf(int index) => EBattleType.EBT_GLOBAL_ARENA + index - 1;

    /// <summary>Those that a player has set up, as strong as their plans are now; without any whose generals have all gone.</summary>
    public static List<TroopData> Of(World world, Player player)
    {
        var troops = Kept(player);
        troops.ForEach(troop => Renew(world, player, troop));
        return troops.FindAll(static troop => troop.battleTroop!.warriors!.Count > 0);
    }

    private static List<TroopData> Kept(Player player) =>
    [
        .. Enumerable.Range(1, Count)
            .Select(index => BattleTroops.Of(player, TypeOf(index))
                .Find(troop => troop.iTroopIndex == index && troop.battleTroop?.warriors?.Count > 0))
            .OfType<TroopData>(),
    ];

    public static bool AreReady(Player player) => player.IsBot || Kept(player).Count == Count;

    /// <summary>
    /// Takes over three plans, which also defend from now on. What was arranged for a troop stays with it while its plan does.
    /// </summary>
    public static void Choose(Turn turn, IReadOnlyList<int> plans)
    {
        Refusal.Unless(plans.Count == Count, Refusal.Malformed);
        var own = Troops.Of(turn.Player);
        var arranged = Kept(turn.Player).ToDictionary(
            static troop => troop.iTroopIndex, troop => own.For(TypeOf(troop.iTroopIndex)).planindex);
        Troops.DefendGlobalArenas(turn, plans);
        foreach (var (place, plan) in plans.Select(own.Unlocked).Index())
        {
            if (arranged.TryGetValue(place + 1, out var before) && before == plan.planindex)
            {
                continue;
            }

            var type = TypeOf(place + 1);
            BattleTroops.Keep(turn.Player, type, place + 1, Armies.Of(turn.World, turn.Player, type, plan), plan.planname);
        }
    }

    /// <summary>
    /// A copy on the red side. Neighbours in power lend a bot its further troops, and a player one that he has given up
    /// since he took his seat: a match that can't be fought would hold up all others.
    /// </summary>
    public static BattleTroop Army(World world, Player player, int index)
    {
        if (Of(world, player).Find(troop => troop.iTroopIndex == index) is { } own)
        {
            return Armies.TurnRound(_serializer.DeepClone(own.battleTroop)!);
        }

        var lender = player.IsBot && index == 1 ? player
            : Bots.Near(world, Power.Of(player), Count - 1, fits: bot => bot != player).ElementAtOrDefault(Math.Max(0, index - 2))
                ?? player;
        var army = Armies.Of(world, lender, TypeOf(index));
        (army.pid, army.pname, army.serverid) = ((uint)player.Id, player.Face.playername, Bots.HomeServer(world, player));
        (army.head, army.avatarInfo) = (player.Face.avatarmodel, player.Face.avatarInfo);
        return army;
    }

    /// <summary>As others see them; none while a player has not set them up.</summary>
    public static List<TroopAbstract> InShort(World world, Player player) =>
        player.IsBot ? [.. Enumerable.Range(1, Count).Select(index => PublishedRecord.InShort(Army(world, player, index)))]
        : AreReady(player) ? Of(world, player).ConvertAll(static troop => troop.abstractTroop!)
        : [];

    // Places, tactics, skill order and soul are arranged for the arena alone, and stay while the same generals serve.
    private static void Renew(World world, Player player, TroopData troop)
    {
        var (type, before) = (TypeOf(troop.iTroopIndex), troop.battleTroop!);
        var now = Armies.TurnRound(Armies.Of(world, player, type));
        var pairs = now.warriors!.ConvertAll(general => (Now: general, Before: before.warriors!.Find(other => IsSame(general, other))));
        if (pairs.Count == before.warriors!.Count && pairs.TrueForAll(static pair => pair.Before is not null))
        {
            foreach (var (general, arranged) in pairs)
            {
                (general.fStartPosX, general.fStartPosY) = (arranged!.fStartPosX, arranged.fStartPosY);
                general.nSkillPriority = arranged.nSkillPriority;
                general.nZhanfa = BattleTroops.Knows(player, type, general, arranged.nZhanfa) ? arranged.nZhanfa : general.nZhanfa;
                general.jianghun_passiveskills =
                    arranged.jianghun_passiveskills is { Count: > 0 } ? BattleTroops.SoulOf(player, general) : null;
            }

            now.equipments = BattleTroops.Renewed(player, before.equipments ?? []);
        }

        var name = troop.abstractTroop?.tname;
        (troop.battleTroop, troop.abstractTroop) = (now, PublishedRecord.InShort(now));
        troop.abstractTroop.tname = name;
    }

    private static bool IsSame(WarriorDesc one, WarriorDesc other) =>
        Appointments.SamePerson(CSVCard.Instance().GetItem(one.csvid)!, CSVCard.Instance().GetItem(other.csvid));
}
