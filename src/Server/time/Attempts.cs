namespace Server;

/// <summary>
/// Something that can be done a number of times a day, and as often again as was bought. Bought attempts that are left at the end
/// of the day stay for the next; those of the day itself don't.
/// </summary>
/// <param name="used">The name of the day's count of those that were used.</param>
/// <param name="bought">The name of the day's count of those that were bought.</param>
internal sealed class Attempts(string used, string bought, Func<int> ofADay)
{
    public int Left(Turn turn)
    {
        // The day is asked first: it may be a new one, which settles the last.
        var today = Daily.Count(turn, bought) - Daily.Count(turn, used);
        return ofADay() + turn.Player.Look<KeptAttempts>().left.GetValueOrDefault(bought) + today;
    }

    public int Bought(Turn turn) => Daily.Count(turn, bought);

    /// <summary>Uses some, or refuses the request when there are too few.</summary>
    public void Use(Turn turn, int count, string reason) =>
        Daily.Use(turn, used, Left(turn) + Daily.Count(turn, used), count, reason);

    public void Buy(Turn turn, int count, int limit = int.MaxValue) => Daily.Use(turn, bought, limit, count);

    /// <param name="last">The counts of the day that has ended.</param>
    public void Keep(Player player, IReadOnlyDictionary<string, int> last)
    {
        var paid = player.Look<KeptAttempts>().left.GetValueOrDefault(bought) + last.GetValueOrDefault(bought);
        if (paid > 0)
        {
            player.Part<KeptAttempts>().left[bought] = Math.Clamp(ofADay() + paid - last.GetValueOrDefault(used), 0, paid);
        }
    }

    private sealed class KeptAttempts
    {
        /// <summary>By the names of the bought ones.</summary>
        public Dictionary<string, int> left = [];
    }
}
