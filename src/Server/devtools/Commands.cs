using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

internal sealed record Command(string Usage, Action<Turn, Words> Run);

/// <summary>What was typed behind a command's name. Whatever doesn't fit is refused, and the usage logged.</summary>
internal sealed class Words(string[] words, string usage, Action<string> log)
{
    public int Count => words.Length;

    public string All => string.Join(' ', words);

    public string this[int place] => place < words.Length ? words[place] : throw Wrong();

    public int Number(int place, int most = int.MaxValue) =>
        int.TryParse(this[place], NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number <= most
            ? number
            : throw Wrong();

    // The game shows only texts that it has a key for.
    public Refusal Wrong(string more = "")
    {
        log($"{ServerOptions.UsageLine} {usage}{more}");
        return new Refusal("Refused_Command");
    }
}

/// <summary>What a developer can type into the game's command line, to get somewhere without playing there.</summary>
internal static class Commands
{
    public static void Register(Routes routes) => routes.On<GMClientUpdateRequest>(ProtocolType.GM_CS_REQ_CMD, Run);

    private static void Run(Turn turn, GMClientUpdateRequest request)
    {
        if (!turn.Session.IsDeveloper)
        {
            // The player reads only that he may not.
            turn.World.Options.Log($"{ServerOptions.UsageLine} only by developers' accounts, such as demo and early");
            throw new Refusal(Refusal.NotAllowed);
        }

        var commands = turn.World.Routes.Commands;
        var words = (request.strparam?.FirstOrDefault() ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0 || !commands.TryGetValue(words[0], out var command))
        {
            throw new Words(words, string.Join(", ", commands.Values.Select(known => known.Usage)), turn.World.Options.Log)
                .Wrong();
        }

        command.Run(turn, new Words(words[1..], command.Usage, turn.World.Options.Log));
    }
}
