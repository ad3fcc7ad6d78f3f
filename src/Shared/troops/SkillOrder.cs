namespace Shared;

/// <summary>
/// The order in which an army casts its skills: fifteen slots in five groups. A troop's priority has a bit for each slot
/// that it holds.
/// </summary>
public static class SkillOrder
{
    public const int Slots = 15;
    public const int SlotsInGroup = 3;
    public const int Groups = Slots / SlotsInGroup;

    /// <summary>The morale that the skills of one group may need together.</summary>
    public const float GroupMorale = 12;

    private const float Leeway = 0.1f;

    /// <summary>The priority of a troop that holds only the first slot of a group.</summary>
    public static int FirstOfGroup(int group) => 1 << (group * SlotsInGroup);

    /// <summary>
    /// What the game recommends for each troop: every group begins with one commander, the strongest first. A troop without power
    /// has no commander.
    /// </summary>
    public static List<int> Recommended(IReadOnlyList<int> powers)
    {
        var strongestFirst = Enumerable.Range(0, powers.Count).Where(troop => powers[troop] > 0)
            .OrderByDescending(troop => powers[troop]).ToList();
        return [.. powers.Select((power, troop) => power > 0 ? FirstOfGroup(strongestFirst.IndexOf(troop)) : 0)];
    }

    /// <summary>A skill of that need fits into what the others of its group leave.</summary>
    public static bool Fits(float need, float left) => need < left + Leeway;

    /// <summary>
    /// Every group that gains a skill can pay for all of its skills. One that has become too dear by a change of commanders
    /// may stay as it is.
    /// </summary>
    public static bool IsAffordable(IReadOnlyList<(int Before, int Wanted, float Need)> troops) =>
        Enumerable.Range(0, Groups).Select(group => ((1 << SlotsInGroup) - 1) << (group * SlotsInGroup))
            .Where(group => troops.Any(troop => (troop.Wanted & ~troop.Before & group) != 0))
            .All(group => Fits(troops.Sum(troop => int.PopCount(troop.Wanted & group) * troop.Need), GroupMorale));

    /// <summary>No bit beyond the slots, and no slot held twice.</summary>
    public static bool IsSound(IEnumerable<int> priorities)
    {
        var taken = 0;
        foreach (var priority in priorities)
        {
            if (priority >> Slots != 0 || (priority & taken) != 0)
            {
                return false;
            }

            taken |= priority;
        }

        return true;
    }
}
