using System.Globalization;
using velmorprotocol;

namespace Server;

/// <summary>Everybody who has ever played here, the bots included.</summary>
internal sealed class Players(Documents documents)
{
    // The game itself numbers people that only it knows from 0 to 29.
    private const int FirstId = 30;
    private const string Prefix = "player:";

    private readonly SortedList<int, Player> _players = [];
    private int _nextId = FirstId;

    public static string Key(int id) => Prefix + id.ToString(CultureInfo.InvariantCulture);

    public IEnumerable<Player> All => _players.Values;

    public IEnumerable<Player> Online => _players.Values.Where(player => player.Session is not null);

    public IEnumerable<Player> Bots => _players.Values.Where(static player => player.IsBot);

    public Player? Find(int id) => _players.GetValueOrDefault(id);

    /// <summary>Names differ for people who read, not only for machines.</summary>
    public Player? Find(string name)
    {
        var read = PlayerName.Read(name);
        return _players.Values.FirstOrDefault(player =>
            string.Equals(PlayerName.Read(player.Face.playername ?? ""), read, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>Whether a web request comes from the game of the player whom it names.</summary>
    public bool AreSending(Dictionary<string, string> form) =>
        int.TryParse(form.GetValueOrDefault("pid"), out var id)
        && Find(id)?.Session?.IsKnownBy(form.GetValueOrDefault("mac")) == true;

    /// <summary>Whose record a document is.</summary>
    public Player? Of(string document) => document.StartsWith(Prefix, StringComparison.Ordinal)
        && int.TryParse(document.AsSpan(Prefix.Length), CultureInfo.InvariantCulture, out var id)
            ? Find(id)
            : null;

    public void Load()
    {
        foreach (var document in documents.WithPart<SCDataUser>().Where(document =>
            document.Key.StartsWith(Prefix, StringComparison.Ordinal)))
        {
            var player = new Player(int.Parse(document.Key.AsSpan(Prefix.Length), CultureInfo.InvariantCulture), document);
            _nextId = Math.Max(_nextId, player.Id + 1);
            _players.Add(player.Id, player);
            if (!player.Has<SCDataUser>())
            {
                // The record was damaged beyond repair. Without a new one the player's number would be given to somebody else.
                _ = player.User;
            }
        }
    }

    /// <summary>Makes a player without a character; account 0 is for bots.</summary>
    public Player Make(int account)
    {
        var player = new Player(_nextId, documents.Get(Key(_nextId)));
        _players.Add(_nextId++, player);
        player.User.uiUID = account;
        return player;
    }
}
