using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Flags that a guild's officers plant on a city: their country reads who gathers there, and when, and the guild's own people come.</summary>
internal static class WarFlags
{
    private const int MinutesADay = 24 * 60;

    public static void Register(Routes routes)
    {
        CountryWar.On(routes, ProtocolType.CC_GUILD_FLAGS,
            static (war, _) => war.Reply(ProtocolType.CC_GUILD_FLAGS, Of(war, war.Me.country)), CountryWar.Always);
        CountryWar.On(routes, ProtocolType.CC_PLANT_FLAG, Plant, CountryWar.Always);
    }

    /// <summary>The flags that a country sees, the next to gather first.</summary>
    public static CCGuildFlags Of(Theatre war, int country) => new()
    {
        guildFlag = [.. war.State.flags
            .Where(flag => flag.country == country && flag.time > war.Now && flag.time <= war.Now + ServerClock.SecondsADay)
            .OrderBy(static flag => flag.time).Select(static flag => flag.shown)],
    };

    /// <summary>Takes down the flags whose hour has come, also before those who look on.</summary>
    public static void Lower(Theatre war)
    {
        var past = war.State.flags.FindAll(flag => flag.time <= war.Now);
        war.State.flags.RemoveAll(past.Contains);
        past.ForEach(flag => Gather(war, flag));
        foreach (var country in past.Select(static flag => flag.country).Distinct())
        {
            TellAll(war, country);
        }
    }

    private static void Gather(Theatre war, WarFlag flag)
    {
        var city = war.City(flag.shown.cityId);
        if (city.faction != flag.country)
        {
            return;
        }

        foreach (var man in war.State.soldiers.Values.Where(man => man is { own: null, team: 0, city: > 0 }
            && man.country == flag.country && Guilds.Of(war.Turn.World, war.PlayerOf(man))?.id == flag.shown.guildId))
        {
            man.city = city.csvID;
        }

        war.TellOf(city);
    }

    private static void TellAll(Theatre war, int country) =>
        war.Tell(ProtocolType.CC_GUILD_FLAGS, Of(war, country), man => man.country == country);

    // A guild has one flag; a new one takes the place of the last.
    private static void Plant(Theatre war, GameEvent request)
    {
        var (guild, city, minute) = (Guilds.Led(war.Turn), war.City(request.Number(0)), request.Number(1));
        Refusal.Unless(minute is >= 0 and < MinutesADay, Refusal.Malformed);
        war.State.flags.RemoveAll(flag => flag.time <= war.Now || flag.shown.guildId == guild.id);
        war.State.flags.Add(new WarFlag
        {
            country = war.Me.country,
            time = Next(war, minute),
            shown = new CCGuildFlag
            {
                guildId = guild.id,
                serverId = Bots.HomeServer(war.Turn.World, war.Turn.Player),
                cityId = city.csvID,
                flagParam1 = (int)(guild.flag?.ElementAtOrDefault(0) ?? 0),
                flagParam2 = (int)(guild.flag?.ElementAtOrDefault(1) ?? 0),
                creatorName = war.Turn.Player.Face.playername,
                guildName = guild.name,
                readyTime = string.Create(CultureInfo.InvariantCulture, $"{minute / 60:00}:{minute % 60:00}"),
            },
        });
        TellAll(war, war.Me.country);
    }

    private static long Next(Theatre war, int minute)
    {
        var time = ServerClock.Midnight(war.Turn.World) + (minute * 60);
        return time > war.Now ? time : time + ServerClock.SecondsADay;
    }
}
