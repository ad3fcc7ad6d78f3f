namespace Server;

/// <summary>Who logs in: one person of one channel, with a player on each server.</summary>
internal sealed class Account
{
    /// <summary>Stands in place of the uid for players whose account was replaced by a new one.</summary>
    public const int Nobodys = -1;

    public int uid;

    /// <summary>Player ids by server id.</summary>
    public Dictionary<int, int>? players;

    /// <summary>Seconds since 1970 until which the account is barred.</summary>
    public long barredUntil;

    public bool developer;

    /// <summary>Finds the account, or makes it.</summary>
    public static Account Of(World world, int channel, string user)
    {
        var account = DocumentOf(world, channel, user).Part<Account>();
        if (account.uid == 0)
        {
            account.uid = ++world.Shared.Part<Counter>().accounts;
        }

        return account;
    }

    /// <summary>The account's player on this server.</summary>
    public static Player Player(World world, Account account)
    {
        account.players ??= [];
        if (!account.players.TryGetValue(world.Options.ServerId, out var id))
        {
            id = world.Players.Make(account.uid).Id;
            account.players.Add(world.Options.ServerId, id);
        }

        var player = world.Players.Find(id) ?? throw new InvalidDataException($"There is no player {id}.");

        // A player whose record was damaged beyond repair makes a new character, and keeps the rest of what was his.
        if (player.Face.uiUID == 0)
        {
            player.User.uiUID = account.uid;
        }

        return player;
    }

    /// <summary>The players of an account, on this server; none for an account that never logged in.</summary>
    public static IEnumerable<Player> Players(World world, int channel, string user) =>
        PlayerIds(Known(world, channel, user)).Select(world.Players.Find).OfType<Player>();

    public static IEnumerable<int> PlayerIds(Document account) =>
        account.Look<Account>().players?.Values ?? Enumerable.Empty<int>();

    public static Document DocumentOf(World world, int channel, string user) =>
        world.Documents.Get(KeyOf(world, channel, user));

    /// <summary>The same for reading only, whether there is such an account or not.</summary>
    public static Document Known(World world, int channel, string user) => world.Documents.Find(KeyOf(world, channel, user));

    public static string Key(int channel, string user) => $"account:{channel}:{user}";

    // On a developer's machine the demo accounts are the same ones in every edition.
    private static string KeyOf(World world, int channel, string user) =>
        Key(world.Options.IsLocal && DemoAccounts.Has(user) ? DemoAccounts.Channel : channel, user);

    private sealed class Counter
    {
        public int accounts;
    }
}
