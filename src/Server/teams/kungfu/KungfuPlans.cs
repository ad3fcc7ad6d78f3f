using System.Numerics;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The troops that a player makes of his draft, and the army that follows from them.</summary>
internal static class KungfuPlans
{
    private const int Female = 2;

    /// <summary>Refuses troops of what wasn't drafted, and those that the mode's window can't make.</summary>
    /// <param name="limit">How many of the first troops may have a commander.</param>
    public static void Check(KungfuRun run, List<SimpleTroop> troops, int limit)
    {
        Refusal.Unless(troops.Count <= KungfuRules.Troops && troops.Exists(static troop => troop.iChief != 0),
            "UI_InvalidTroopSetting");
        Refusal.Unless(troops.Skip(limit).All(static troop => troop.iChief == 0), "Kungfu_FewerTroops");
        Refusal.Unless(troops.TrueForAll(static troop =>
            troop.iChief != 0 || (Followers(troop).All(static id => id == 0) && troop.iWeapon == 0)), Refusal.Malformed);
        var generals = troops.SelectMany(static troop => Followers(troop).Append(troop.iChief))
            .Where(static id => id != 0).ToList();
        var weapons = troops.Select(static troop => troop.iWeapon).Where(static id => id != 0).ToList();
        Refusal.Unless(IsDrafted(generals, run.cards) && IsDrafted(weapons, run.weapons), "Kungfu_NotOffered");
        Refusal.Unless(
            troops.TrueForAll(static troop => troop.iMaid == 0 || CSVCard.Instance().GetItem(troop.iMaid)?.nGender == Female),
            Refusal.NotAllowed);

        static bool IsDrafted(List<int> used, List<int> drafted) =>
            used.Distinct().Count() == used.Count && used.TrueForAll(drafted.Contains);
    }

    /// <summary>Keeps the troops, and an army of them in which everybody who stays keeps his place.</summary>
    public static void Keep(Turn turn, KungfuRun run, List<SimpleTroop> troops)
    {
        var (theme, before) = (KungfuRuns.ThemeOf(turn), ArmyOf(turn.Player, run)?.warriors ?? []);
        run.plan = troops;
        troops.ForEach(static troop => troop.iTrainingInfo =
            CSVSoldireTech.Instance().Untrained(CSVCard.Instance().GetItem(troop.iChief)?.nMiliType ?? -1)?.id ?? 0);
        var army = KungfuArmies.Of(turn.World, turn.Player, troops, theme);
        Seat(army.warriors!,
            before.ConvertAll(static old => (Warrior: old, Place: -new Vector2(old.fStartPosX, old.fStartPosY))));
        BattleTroops.Keep(turn.Player, EBattleType.EBT_Kungfu, run.theme, army);
    }

    // The kept army stands on the blue side, so its places come turned round.
    // A newcomer takes his own place or that of one who left.
    private static void Seat(List<WarriorDesc> warriors, List<(WarriorDesc Warrior, Vector2 Place)> before)
    {
        var free = before.FindAll(old => !warriors.Exists(warrior => warrior.csvid == old.Warrior.csvid))
            .ConvertAll(static old => old.Place);
        var taken = before.ConvertAll(static old => old.Place).Except(free).ToHashSet();
        foreach (var warrior in warriors)
        {
            var place = new Vector2(warrior.fStartPosX, warrior.fStartPosY);
            if (before.Find(old => old.Warrior.csvid == warrior.csvid) is { Warrior: { } old } stayed)
            {
                (place, warrior.nZhanfa, warrior.nSkillPriority) = (stayed.Place, old.nZhanfa, old.nSkillPriority);
            }
            else if (taken.Contains(place))
            {
                place = free.Concat(Enumerable.Range(0, KungfuRules.Troops).Select(KungfuArmies.PlaceOf))
                    .First(other => !taken.Contains(other));
            }

            taken.Add(place);
            (warrior.fStartPosX, warrior.fStartPosY) = (place.X, place.Y);
        }
    }

    /// <summary>
    /// The army of the player's run, on the blue side and as he has arranged it;
    /// null before his draft is complete.
    /// </summary>
    public static BattleTroop? ArmyOf(Player player, KungfuRun run) =>
        run.plan.Count == 0 ? null : BattleTroops.Of(player, EBattleType.EBT_Kungfu).Find(troop => troop.iTroopIndex == run.theme)
            ?.battleTroop;

    /// <summary>A plan to begin with: the strongest command, and the others follow where they help most.</summary>
    public static List<SimpleTroop> First(KungfuRun run, int limit)
    {
        var ranked = run.cards.OrderByDescending(static id => Alone(id).Power).ToList();
        List<SimpleTroop> troops = [.. ranked.Take(limit)
            .Select((id, place) => new SimpleTroop { iChief = id, iWeapon = run.weapons.ElementAtOrDefault(place) })];
        foreach (var (place, id) in ranked.Skip(limit).Index())
        {
            Serve(troops[place % limit], id);
        }

        return [.. troops, .. Enumerable.Repeat(0, KungfuRules.Troops - troops.Count).Select(static _ => new SimpleTroop())];
    }

    // Of the free places, the one that takes from him what he has most of.
    private static void Serve(SimpleTroop troop, int id)
    {
        var (own, places) = (Alone(id), new[] { troop.iForward, troop.iCounsellor, troop.iAssistant });
        int[] free = [.. Enumerable.Range(0, places.Length).Where(place => places[place] == 0)
            .OrderByDescending(place => own[place])];
        if (free.Length > 0)
        {
            places[free[0]] = id;
            (troop.iForward, troop.iCounsellor, troop.iAssistant) = (places[0], places[1], places[2]);
        }
    }

    private static Abilities Alone(int id) => KungfuRules.Commander(new SimpleTroop { iChief = id });

    private static int[] Followers(SimpleTroop troop) => [troop.iForward, troop.iCounsellor, troop.iAssistant, troop.iMaid];
}
