using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What the challenge ladders yield, one kind for each.</summary>
internal static class ChallengeTokens
{
    public static void Register(Routes routes) => routes.Gives(ERewardType.RT_ChallengeItems, Give);

    public static ChallengeDataNode Of(Player player, int kind) =>
        Challenges.Of(player).ChallengeItems!.Find(node => node.iIndex == kind)
        ?? throw new InvalidDataException($"There is no ladder {kind}.");

    public static void Send(Turn turn) => Challenges.Send(turn);

    private static void Give(Turn turn, Reward reward)
    {
        Of(turn.Player, reward.Parameter).iValue += reward.Count;
        Send(turn);
    }
}
