namespace Shared;

/// <summary>
/// The order in which an army casts its skills: fifteen slots in five groups. A troop's priority has a bit for each slot
/// that it holds.
/// </summary>
public static class SkillOrder
{
    public const int Slots = 15;
    public const int SlotsInGroup = 3;

    /// <summary>The morale that the skills of one group may need together.</summary>
    public const float GroupMorale = 12;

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
