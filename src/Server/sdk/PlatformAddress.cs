using System.Globalization;
using System.Text.Json.Nodes;
using Shared;

namespace Server;

/// <summary>An answer of the platform, by the name of the callback that the game waits for.</summary>
internal sealed record Callback(string Name, JsonObject Data, EPlatformResult Code = EPlatformResult.Done)
{
    public JsonObject ToJson()
    {
        Data["msg"] = "";
        return new JsonObject { ["callback"] = Name, ["code"] = (int)Code, ["data"] = Data };
    }
}

/// <summary>A question to the platform: who asks, and with which words.</summary>
/// <param name="Address">Where this server's pictures are found.</param>
internal sealed record PlatformCall(Turn Turn, int Channel, string User, string Address, Func<int, string> Word)
{
    public World World => Turn.World;

    /// <summary>The account's player, once it has one.</summary>
    public Player? Player => Account.Players(World, Channel, User).FirstOrDefault(player => player.HasCharacter);

    public Member Member => Member.Of(World, Channel, User);

    /// <summary>Games count such times on the clock of their device, which no command moves.</summary>
    public long OnDevice(long time) =>
        time <= Turn.Now ? 0 : World.Options.Clock.GetUtcNow().ToUnixTimeSeconds() + time - Turn.Now;
}

/// <summary>
/// The platforms that have friends, for games on this machine:
/// the accounts are their members, and bots are their friends.
/// </summary>
internal static class PlatformAddress
{
    private const int MostFriends = 200;
    private const int FriendsMade = 14;
    private const int Strangers = 18;

    /// <summary>What the game's SDK asks, by the names of its methods. Null for somebody who isn't who he says he is.</summary>
    public static string? Answer(Turn turn, string address, Dictionary<string, string> form)
    {
        var user = form.GetValueOrDefault("account", "");
        if (!int.TryParse(form.GetValueOrDefault("channel"), NumberStyles.None, CultureInfo.InvariantCulture, out var channel)
            || !Login.MayUse(turn.World, channel, user, form.GetValueOrDefault("session")))
        {
            return null;
        }

        var call = new PlatformCall(turn, channel, user, address, place => form.GetValueOrDefault($"a{place}", ""));
        var method = form.GetValueOrDefault("m", "");
        var answers = Transfer.Answer(call, method) is { } transfer ? [transfer]
            : Channels.IsKakao(channel) ? KakaoFriends.Answer(call, method)
            : Channels.IsLine(channel) ? LineFriends.Answer(call, method)
            : [];
        return new JsonArray([.. answers.Select(answer => answer.ToJson())]).ToJsonString();
    }

    /// <summary>
    /// The members' friends by their numbers on the platform:
    /// name, power, player, server and the number again.
    /// </summary>
    public static string Friends(Turn turn, Dictionary<string, string> form)
    {
        if (form.GetValueOrDefault("m") == "MAP_ID_KK")
        {
            if (form.GetValueOrDefault("account_id", "").Split(':', 2) is [var channel, var user]
                && int.TryParse(channel, out var number) && Channels.IsKakao(number))
            {
                Person.Note(turn.World, form.GetValueOrDefault("plat_id", ""), number, user);
            }

            return "[]";
        }

        var people = form.GetValueOrDefault("kkids", "").Split('|', MostFriends + 1).Take(MostFriends).Distinct()
            .Select(id => Person.Find(turn.World, id)).OfType<Person>();
        return new JsonArray([.. people.Select(person => new JsonArray(
            Uri.EscapeDataString(person.Player.Face.playername ?? ""), Power.Of(person.Player), person.Player.Id,
            person.ServerId(turn.World), person.Id))]).ToJsonString();
    }

    /// <summary>
    /// Finds a new member's friends among the bots, and those whom he could invite. The weakest friend plays on this server, so
    /// that everybody has somebody to beat.
    /// </summary>
    public static void Introduce(PlatformCall call, Player player)
    {
        var member = call.Member;
        if (member.friends is not { Count: > 0 })
        {
            var near = Bots.Near(call.World, Power.Of(player), FriendsMade + Strangers);
            var weakest = near.Where(Person.IsHere).MinBy(Power.Of);
            var friends = near.Where(bot => bot == weakest || weakest is null || Power.Of(bot) > Power.Of(weakest))
                .OrderByDescending(bot => bot == weakest).Take(FriendsMade).ToList();
            member.friends = [.. friends.Select(Person.IdOf)];
            member.strangers = [.. near.Except(friends).Select(Person.IdOf)];
        }
    }

    /// <summary>Those of the numbers who are still there.</summary>
    public static IEnumerable<Person> People(PlatformCall call, IEnumerable<string>? ids) =>
        (ids ?? []).Select(id => Person.Find(call.World, id)).OfType<Person>();
}
