using Shared;

namespace Server;

/// <summary>What a player has earned on the platform, which the game then fetches here.</summary>
internal static class OutsideRewards
{
    private const int LeftBehind = 82;

    /// <param name="award">A row of CSVOutsideAward.</param>
    public static void Leave(Player player, int award) => player.Part<Waiting>().awards.Add(award);

    /// <summary>Pays all at once. The game asks after each thing that it took, so there may be nothing left.</summary>
    public static void Pay(Turn turn)
    {
        var waiting = turn.Player.Part<Waiting>();
        var rewards = Read(waiting.awards);
        waiting.awards.Clear();
        if (rewards.Count > 0)
        {
            Rewards.Grant(turn, rewards, ERewardSourceType.RST_Friend);
        }
    }

    public static void Mail(Turn turn, IEnumerable<int> awards)
    {
        if (Read(awards) is [_, ..] rewards)
        {
            Mails.Send(turn, LeftBehind, rewards);
        }
    }

    private static List<Reward> Read(IEnumerable<int> awards) =>
        Rewards.Summed(awards.Select(CSVOutsideAward.Instance().GetItem).OfType<CSVOutsideAward.Item>()
            .Select(static row => new Reward((ERewardType)row.nReward, row.resClass, row.resCount)));

    private sealed class Waiting
    {
        public List<int> awards = [];
    }
}
