using Shared;

namespace Server;

/// <summary>What somebody still holds and can't use is changed for something of use, and comes by letter.</summary>
internal static class Leftovers
{
    public const int Letter = 8;

    // Five letters to a general cost as much as fifty of these tickets.
    private const int TicketsOfALetter = 10;

    // The border once drew stars of two generals whose forms take threads.
    private static readonly Dictionary<int, int> _stars = new() { [605] = 611, [606] = 612 };

    public static void Register(Routes routes) => routes.AtLogin(LoginStep.Clock, Change);

    /// <summary>What somebody gets for a thing that he can't use; nothing for one that is still of use.</summary>
    public static Reward HeirOf(Reward old) => old.Kind switch
    {
        ERewardType.RG_CARD_PIECE => new Reward(ERewardType.RT_GodTicket, 0, old.Count * TicketsOfALetter),

        // Arena chances were once sold without being added to the arena's own.
        ERewardType.RT_ArenaCount => old,
        ERewardType.RG_TIANMIN_PIECE when _stars.TryGetValue(old.Parameter, out var star) => old with { Parameter = star },
        _ => default,
    };

    private static void Change(Turn turn)
    {
        var held = from things in Assets.Of(turn.Player).resources ?? []
                   from pile in things.valueGroup!.values!
                   where pile.value > 0
                   let heir = HeirOf(new Reward((ERewardType)things.groupID, pile.key, pile.value))
                   where heir.Count > 0
                   select (pile, heir);
        var changed = held.ToList();
        if (changed.Count > 0)
        {
            changed.ForEach(static one => one.pile.value = 0);
            Mails.Send(turn, Letter, Rewards.Summed(changed.Select(static one => one.heir)));
        }
    }
}
