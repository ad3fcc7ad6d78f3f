namespace Server;

/// <summary>Draws by lot.</summary>
internal static class Chance
{
    public static T One<T>(this Random random, T[] items) => items[random.Next(items.Length)];

    /// <summary>One of the items, each as likely as its weight says; null when none has any.</summary>
    public static T? Pick<T>(this Random random, IEnumerable<T> items, Func<T, double> weight)
        where T : class
    {
        var weighed = items.Select(item => (Item: item, Weight: weight(item))).Where(pair => pair.Weight > 0).ToList();
        var rest = random.NextDouble() * weighed.Sum(pair => pair.Weight);
        foreach (var (item, share) in weighed)
        {
            rest -= share;
            if (rest < 0)
            {
                return item;
            }
        }

        return weighed.LastOrDefault().Item;
    }
}
