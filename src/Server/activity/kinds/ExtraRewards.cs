using Shared;

namespace Server;

/// <summary>An extra reward for every few draws.</summary>
internal static class ExtraRewards
{
    public static void Register(Routes routes) => routes.OnDeed(Count);

    private static void Count(Turn turn, Deed deed)
    {
        if (deed.Kind != DeedKind.Drew)
        {
            return;
        }

        foreach (var row in Activities.Open(turn, EActivityType.EAT_ExtraReward)
            .Where(row => row.nParam1 > 0 && ExtraReward.Draws(row).Contains(deed.What)))
        {
            var counted = Activities.Part<CountedDraws>(turn, row);
            (var times, counted.draws) = Math.DivRem(counted.draws + (int)deed.Count, row.nParam1);
            Activities.Show(turn, row, [counted.draws]);
            if (times > 0)
            {
                Rewards.Grant(turn, [new Reward((ERewardType)row.nParam9, 0, row.nParam10 * times)],
                    ERewardSourceType.RST_ExtraReward);
            }
        }
    }

    private sealed class CountedDraws
    {
        public int draws;
    }
}
