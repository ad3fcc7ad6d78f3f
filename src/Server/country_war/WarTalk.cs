using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What people say to their country, or to all four. Nobody has to take part in the war for it.</summary>
internal static class WarTalk
{
    /// <summary>Those who are here and hear a line of the turn's player.</summary>
    public static List<Player> HearersOf(Turn turn, EChatMsgType channel)
    {
        var war = CountryWar.Mode.Advance(turn).state;
        Refusal.Unless(Limits.Has(turn.Player, ELimitIndex.LI_CupCountry), "UI_CupCountry_NotOpen");
        return Hearers(turn, war, channel == EChatMsgType.CMT_Country ? CountryOf(turn, war, turn.Player) : null);
    }

    /// <summary>Adds what the line shows beside its speaker's name.</summary>
    public static void Sign(Turn turn, ChatMsg line)
    {
        var war = CountryWar.Mode.Kept(turn);
        if (turn.World.Players.Find(line.iSrcID) is { } speaker)
        {
            line.iFaction = CountryOf(turn, war, speaker);
            line.iZhangong = war.soldiers.GetValueOrDefault(speaker.Id)?.merit ?? 0;
            line.iOfficer = (int)(war.countries.GetValueOrDefault(line.iFaction)?.OfficeOf(speaker.Id)
                ?? ECCOfficer.E_CC_OFFICER_NONE);
        }
    }

    /// <summary>A bot of the player's country has something to say, too.</summary>
    public static void Answer(Turn turn, string text)
    {
        var war = CountryWar.Mode.Kept(turn);
        var country = CountryOf(turn, war, turn.Player);
        if (war.soldiers.Values.Where(man => man.own is null && man.country == country).ToArray() is { Length: > 0 } bots)
        {
            var line = Chat.Line(turn, turn.World.Players.Find(turn.Random.One(bots).id)!, EChatMsgType.CMT_Country, text);
            Sign(turn, line);
            Hearers(turn, war, country).ForEach(hearer => turn.For(hearer).Send(ProtocolType.CHAT_MSG, line));
        }
    }

    private static List<Player> Hearers(Turn turn, WarState war, int? country) =>
        [.. turn.World.Players.Online.Where(player =>
            Limits.Has(player, ELimitIndex.LI_CupCountry) && (country is null || CountryOf(turn, war, player) == country))];

    private static int CountryOf(Turn turn, WarState war, Player player) =>
        war.soldiers.GetValueOrDefault(player.Id)?.country ?? Muster.CountryOf(turn.World, player);
}
