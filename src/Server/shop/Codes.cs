using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Gift codes. Each opens its gift once for a player, and some only for the first players who come.</summary>
internal static class Codes
{
    private const int Letter = 7;

    // Without those that are mistaken for others.
    private const string Letters = "ACDEFGHJKLMNPQRTUVWXY3479";
    private const int OwnLength = 8;

    private static readonly Dictionary<string, Code> _codes = Load();

    public static void Register(Routes routes) => routes.On<GameEvent>(ProtocolType.CS_REDEEM, (turn, request) =>
        turn.Event(EGameEvent.GE_ShopRedeem,
            (int)Redeem(turn, (request.strparam?.FirstOrDefault() ?? "").Trim().ToUpperInvariant())));

    /// <summary>A code that opens its gift once, for this player alone.</summary>
    public static string Make(Turn turn, string gift)
    {
        var own = turn.Player.Part<OwnCodes>().gifts;
        string code;
        do
        {
            code = string.Concat(Enumerable.Range(0, OwnLength).Select(_ => Letters[turn.Random.Next(Letters.Length)]));
        }
        while (own.ContainsKey(code) || _codes.ContainsKey(code));
        own[code] = gift;
        return code;
    }

    /// <summary>Whether a word is such a code, and still to be used.</summary>
    public static bool Opens(Player player, string word) => player.Look<OwnCodes>().gifts.ContainsKey(word);

    private static ECodeResult Redeem(Turn turn, string name)
    {
        if (turn.Player.Look<OwnCodes>().gifts.ContainsKey(name) && turn.Player.Part<OwnCodes>().gifts.Remove(name, out var gift))
        {
            Mails.Send(turn, Letter, Rewards.Read(gift));
            return ECodeResult.Accepted;
        }

        if (!_codes.TryGetValue(name, out var code))
        {
            return ECodeResult.Unknown;
        }

        var (own, all) = (turn.Player.Part<RedeemedCodes>(), turn.World.Shared.Part<CodesInUse>());
        var players = all.players.GetValueOrDefault(name);
        if (own.names.Contains(name) || (code.Players > 0 && players >= code.Players))
        {
            return ECodeResult.UsedBefore;
        }

        own.names.Add(name);
        all.players[name] = players + 1;
        Mails.Send(turn, Letter, code.Gift);
        return ECodeResult.Accepted;
    }

    private static Dictionary<string, Code> Load()
    {
        using var reader = new StreamReader(typeof(Codes).Assembly.GetManifestResourceStream("codes.tsv")!);
        return reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1)
            .Select(static line => line.TrimEnd('\r').Split('\t')).ToDictionary(
                static cells => cells[0],
                static cells => new Code(int.Parse(cells[1], CultureInfo.InvariantCulture), Rewards.Read(cells[2..])));
    }

    /// <param name="Players">How many can use it; 0 for everybody.</param>
    private sealed record Code(int Players, List<Reward> Gift);

    private sealed class OwnCodes
    {
        /// <summary>What each brings, as tables write it.</summary>
        public Dictionary<string, string> gifts = [];
    }

    private sealed class RedeemedCodes
    {
        public List<string> names = [];
    }

    private sealed class CodesInUse
    {
        public Dictionary<string, int> players = [];
    }
}
