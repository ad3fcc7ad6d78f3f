using Shared;

namespace Server;

/// <summary>
/// What the platform of an edition keeps of an account.
/// Times are seconds since 1970, by the other one's number on the platform.
/// </summary>
internal sealed class Member
{
    private const int LongestPause = 7 * ServerClock.SecondsADay;
    private const int MostGifts = 100;

    /// <summary>Those who play too, and those who could be invited.</summary>
    public List<string>? friends;
    public List<string>? strangers;

    public Dictionary<string, long> sent = [];
    public Dictionary<string, long> asked = [];
    public Dictionary<string, long> invited = [];

    /// <summary>From whom each waiting gift came.</summary>
    public Dictionary<string, string> gifts = [];
    public int giftsEver;

    /// <summary>The day on which friends have sent their gifts, and how many were taken on it.</summary>
    public int day;
    public int taken;

    /// <summary>The round of invitations, how many came of it, and which of its rewards were taken.</summary>
    public int round;
    public int guests;
    public List<int>? rewarded;

    /// <summary>Gifts wait until they are taken, but not any number of them.</summary>
    public bool HasRoom => gifts.Count < MostGifts;

    public bool takesNoGifts;
    public bool isClosed;

    public static Member Of(World world, int channel, string user)
    {
        var (member, times) = (Account.DocumentOf(world, channel, user).Part<Member>(), new SavedTimes(world));
        times.Day(ref member.day);
        times.End(member.sent, ServerClock.SecondsADay);
        times.End(member.asked, ServerClock.SecondsADay);
        times.End(member.invited, LongestPause);
        return member;
    }

    public static Member Look(World world, int channel, string user) => Account.Known(world, channel, user).Look<Member>();

    /// <summary>Gives a gift, which waits until it is taken.</summary>
    public void Receive(string sender)
    {
        if (HasRoom)
        {
            gifts.Add($"gift{++giftsEver}", sender);
        }
    }
}

/// <summary>Somebody on the platform: a bot, or another account of this server.</summary>
/// <param name="Id">The number on the platform.</param>
internal sealed record Person(string Id, Player Player)
{
    private const char Bot = 'b';
    private const char OfAccount = 'a';
    private const int HighestNumber = 97;
    private const int ElsewhereEvery = 6;
    private const int FacelessEvery = 4;

    // What people call themselves there: with a number it still fits the shortest row.
    private static readonly string[] _nicknames =
        ["Ara", "Bom", "Dae", "Eun", "Gyu", "Han", "Ina", "Jin", "Jun", "Kim", "Min", "Rae", "Seo", "Sol", "Won", "Yul"];

    public string Nickname =>
        Player.IsBot ? $"{_nicknames[Player.Id % _nicknames.Length]}{Player.Id % HighestNumber}" : Player.Face.playername ?? "";

    public static string IdOf(Player bot) => $"{Bot}{bot.Id}";

    public static string IdOf(Account account) => $"{OfAccount}{account.uid}";

    public static Person? Find(World world, string id) =>
        id.StartsWith(Bot) ? int.TryParse(id.AsSpan(1),
            out var number) && world.Players.Find(number) is { IsBot: true, HasCharacter: true } bot ? new Person(id, bot) : null
        : world.Shared.Look<Book>().players.TryGetValue(id,
            out var player) && world.Players.Find(player) is { HasCharacter: true } found ? new Person(id, found)
        : null;

    /// <summary>Accounts whose games have told which number on the platform is theirs.</summary>
    public static IEnumerable<string> Known(World world) => world.Shared.Look<Book>().players.Keys;

    /// <summary>Notes which player has a number. The number must be the account's own.</summary>
    public static void Note(World world, string id, int channel, string user)
    {
        var account = Account.Known(world, channel, user).Look<Account>();
        if (account.uid != 0 && id == IdOf(account) && Account.Players(world, channel, user).FirstOrDefault() is { } player)
        {
            var book = world.Shared.Part<Book>();
            book.players[id] = player.Id;
            book.accounts[id] = Account.DocumentOf(world, channel, user).Key;
        }
    }

    /// <summary>What the platform keeps of an account that has told its number; null for a bot.</summary>
    public static Member? MemberOf(World world, string id) =>
        world.Shared.Look<Book>().accounts.TryGetValue(id, out var account) ? world.Documents.Get(account).Part<Member>() : null;

    /// <summary>Some play on another server.</summary>
    public int ServerId(World world) => world.Options.ServerId + (IsHere(Player) ? 0 : 1);

    public static bool IsHere(Player player) => !player.IsBot || player.Id % ElsewhereEvery != 0;

    /// <summary>Some show no face.</summary>
    public string Picture(string address) =>
        Player.Id % FacelessEvery == 0 ? "" : $"{address}/heads/{Player.Face.avatarmodel}.png";

    private sealed class Book
    {
        public Dictionary<string, int> players = [];

        /// <summary>The documents of the same accounts.</summary>
        public Dictionary<string, string> accounts = [];
    }
}
