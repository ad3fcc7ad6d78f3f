using Shared;

namespace Server;

/// <summary>
/// What bots do in a war: they take posts before it, follow their leader's call, and otherwise help where they are needed most or
/// attack what is near.
/// </summary>
internal static class WarBots
{
    private const int QuickestThought = 6;
    private const int SlowestThought = 14;
    private const int SecondsBetweenCalls = 120;

    // Before the battle they go to their posts one after the other. Their leader sends one home late enough to be seen doing it.
    private const int SecondsToPost = 60;
    private const int KickBefore = 30;

    private const double Call = 6;
    private const double Rescue = 3;
    private const double Attack = 1;
    private const double UsualScore = 3;
    private const double Stay = 2;
    private const double Guard = 8;

    // A keep has room for a whole guild, which shouldn't stay there.
    private const int MostPosted = 10;

    // The side that is behind hurries; the one that leads takes its time.
    private const double MostHaste = 0.4;
    private const double LeastHaste = 2;
    private const double HeadStart = 50;

    public static void Think(WarField field)
    {
        var map = field.Map;
        var (red, blue) = (Standing(field, 0), Standing(field, 1));
        foreach (var fighter in map.fighters)
        {
            if (!fighter.isHuman && fighter.Stands && fighter.used < WarRoads.BattlesToLose && fighter.thinks <= field.Now)
            {
                if (field.Now < map.begins)
                {
                    TakePost(field, fighter);
                }
                else
                {
                    var lead = Math.Pow(fighter.side == 0 ? red / blue : blue / red, 2);
                    fighter.thinks = field.Now + (long)(field.Chance.Next(QuickestThought, SlowestThought + 1) * Math.Clamp(lead,
                        MostHaste, LeastHaste));
                    Decide(field, fighter);
                }
            }
        }

        foreach (var (number, side) in map.sides.Index().Where(side =>
            map.Find(side.Item.master) is not { isHuman: true } master || !field.IsHere(master)))
        {
            if (field.Now == map.begins - KickBefore)
            {
                ThinOut(field, number);
            }
            else if (field.IsBattle && field.Now - side.focusSince >= SecondsBetweenCalls
                && Goals(field, number).ToList() is { Count: > 0 } goals)
            {
                field.Focus(number, field.Chance.Pick(goals, goal => goal.Weight)!.Building);
            }
        }
    }

    // A side that fights without somebody is behind before it has lost a point.
    private static double Standing(WarField field, int side) => (field.ScoreOf(side) + HeadStart)
        * field.Map.fighters.Where(fighter => fighter.side == side && field.IsHere(fighter))
            .Sum(static fighter => (double)fighter.power) / field.Map.sides[side].power;

    private static void TakePost(WarField field, WarFighter fighter)
    {
        if (fighter.thinks == 0)
        {
            fighter.thinks = field.Now + field.Chance.Next(1, SecondsToPost);
            return;
        }

        // Those at the bridges need the most.
        fighter.thinks = field.Map.begins + field.Chance.Next(SlowestThought);
        var posts = Enumerable.Range(1, WarRoads.Buildings)
            .Where(building =>
                field.Holds(fighter.side, building) && !fighter.IsAt(building) && field.HasRoom(fighter.side, building))
            .Select(building => new Goal(building, Borders(field, fighter.side, building) ? Rescue : Attack));
        if (field.Chance.Pick(posts, static post => post.Weight) is { } post)
        {
            field.Post(fighter, post.Building);
        }
    }

    // Sends home the weakest of the post that has the most men.
    private static void ThinOut(WarField field, int side)
    {
        var posts = field.Map.fighters.Where(fighter =>
            fighter.side == side && fighter.Stands && fighter.from != field.HomeOf(side)).GroupBy(static fighter => fighter.from);
        if (posts.MaxBy(static post => post.Count())?.MinBy(static fighter => fighter.power) is { } fighter)
        {
            field.Kick(fighter);
        }
    }

    private static void Decide(WarField field, WarFighter fighter)
    {
        var (here, focus) = (fighter.from, field.FocusOf(fighter.side));
        var goals = Goals(field, fighter.side).ToList();
        if (focus != 0 && !goals.Exists(goal => goal.Building == focus))
        {
            // Called to where nobody attacks yet.
            goals.Add(new Goal(focus, Attack));
        }

        var ways = goals.Where(goal => goal.Building != here)
            .Select(goal => (Goal: goal, Way: WarRoads.Way(here, goal.Building, building => field.Holds(fighter.side, building))))
            .Where(static road => road.Way is not null)
            .Select(road => new Plan(road.Way, road.Goal.Weight * (road.Goal.Building == focus ? Call : 1) / road.Way!.Count));
        var isNeeded = Borders(field, fighter.side, here)
            && field.Map.fighters.Count(other => other.side == fighter.side && other.IsAt(here))
                <= Math.Min(MostPosted, field.Voice.RowOf(here).Defenders) / 2;
        var plan = field.Chance.Pick([new Plan(null, isNeeded ? Guard : here == focus ? Call : Stay), .. ways],
            static plan => plan.Weight);
        if (plan?.Way is { } way)
        {
            field.March(fighter, way);
        }
    }

    /// <summary>
    /// What a side could do now: drive out those who are taking one of its buildings, or take one next to them.
    /// </summary>
    private static IEnumerable<Goal> Goals(WarField field, int side)
    {
        for (var building = 1; building <= WarRoads.Buildings; building++)
        {
            if (field.Holds(side, building))
            {
                if (field.Conquerors(building).Any())
                {
                    yield return new Goal(building, Rescue * field.Voice.RowOf(building).Score / UsualScore);
                }
            }
            else if (Borders(field, 1 - side, building))
            {
                var guards = field.Map.fighters.Count(fighter =>
                    fighter.side != side && fighter.Stands && fighter.IsAt(building));
                yield return new Goal(building, Attack * field.Voice.RowOf(building).Score / (UsualScore + guards));
            }
        }
    }

    private static bool Borders(WarField field, int side, int building) =>
        WarRoads.From(building).Any(next => !field.Holds(side, next));

    private sealed record Goal(int Building, double Weight);

    private sealed record Plan(List<int>? Way, double Weight);
}
