using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What people of the war say to their country, or to all four.</summary>
internal static class WarTalk
{
    /// <summary>Those who are here and hear a line of the turn's player, who must be in the war himself.</summary>
    public static List<Player> HearersOf(Turn turn, EChatMsgType channel)
    {
        var war = CountryWar.Mode.Advance(turn).state;
        var speaker = war.soldiers.GetValueOrDefault(turn.Player.Id) ?? throw new Refusal("UI_CupCountry_NotOpen");
        return Hearers(turn, war, channel == EChatMsgType.CMT_Country ? speaker.country : null);
    }

    /// <summary>Adds what a soldier's line shows beside his name.</summary>
    public static void Sign(Turn turn, ChatMsg line)
    {
        var war = CountryWar.Mode.Kept(turn);
        if (war.soldiers.GetValueOrDefault(line.iSrcID) is { } soldier)
        {
            (line.iFaction, line.iZhangong) = (soldier.country, soldier.merit);
            line.iOfficer = war.countries.GetValueOrDefault(soldier.country)?.OfficeOf(soldier.id) ?? 0;
        }
    }

    /// <summary>A bot of the player's country has something to say, too.</summary>
    public static void Answer(Turn turn, string text)
    {
        var war = CountryWar.Mode.Kept(turn);
        if (war.soldiers.GetValueOrDefault(turn.Player.Id)?.country is { } country
            && war.soldiers.Values.Where(man => man.own is null && man.country == country).ToArray() is { Length: > 0 } bots)
        {
            var line = Chat.Line(turn, turn.World.Players.Find(turn.Random.One(bots).id)!, EChatMsgType.CMT_Country, text);
            Sign(turn, line);
            Hearers(turn, war, country).ForEach(hearer => turn.For(hearer).Send(ProtocolType.CHAT_MSG, line));
        }
    }

    private static List<Player> Hearers(Turn turn, WarState war, int? country) =>
        [.. turn.World.Players.Online.Where(player => war.soldiers.TryGetValue(player.Id, out var soldier) && (country is null || soldier.country == country))];
}
