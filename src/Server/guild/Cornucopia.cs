using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// The guild's bowl: its members put orders in, and take more out on the next day.
/// The more join, the more comes back.
/// </summary>
internal static class Cornucopia
{
    private const int BasicShare = 3;
    private const string Invested = "guild bowl";

    // The letter with a share that nobody has fetched.
    private const int ForgottenShare = 33;

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_REQ_GUILD_ACTIVITY_INFO, Send);
        routes.On(ProtocolType.CS_REQ_INVEST_JUNLING_JUBAOPEN, Invest);
        routes.On(ProtocolType.CS_REQ_GAIN_REWARD_JUBAOPEN, Claim);
        routes.EachDay(static turn =>
        {
            if (Guilds.Of(turn.World, turn.Player) is not null)
            {
                Send(turn);
            }
        });
    }

    /// <summary>The bowl of today, a new one if the last is of an earlier day.</summary>
    public static Bowl Today(Turn turn, Guild guild)
    {
        var today = ServerClock.Day(turn.World);
        if (guild.bowl is null || guild.bowl.day < today)
        {
            Mail(turn, guild, guild.fullBowl);
            (guild.fullBowl, guild.bowl) = (guild.bowl, new Bowl { day = today, members = [], paid = [] });

            // The bots among them have come by meanwhile, whether the game ran or not.
            guild.fullBowl?.members = [.. guild.fullBowl.members!.Union(guild.members!.Select(static member => (int)member.uid)
                .Where(id => turn.World.Players.Find(id) is { IsBot: true }))];
        }

        return guild.bowl;
    }

    /// <summary>Sends everybody his share of what is still in the bowls.</summary>
    public static void PayOut(Turn turn, Guild guild)
    {
        Mail(turn, guild, guild.fullBowl);
        Mail(turn, guild, guild.bowl);
        (guild.fullBowl, guild.bowl) = (null, null);
    }

    /// <summary>Sends somebody who leaves the guild what he has in its bowls.</summary>
    public static void PayOut(Turn turn, Guild guild, Player player)
    {
        foreach (var bowl in new[] { guild.fullBowl, guild.bowl }.OfType<Bowl>().Where(bowl => IsOwed(bowl, player.Id)))
        {
            Mail(turn, guild, bowl, player);
            bowl.paid!.Add(player.Id);
        }
    }

    private static bool IsOwed(Bowl bowl, int player) => bowl.members!.Contains(player) && !bowl.paid!.Contains(player);

    private static int Extra(Bowl bowl) => CSVGuildJubaopenExtraReward.Instance().m_kItems.Values
        .Where(row => row.nMemCount <= bowl.members!.Count).Select(static row => row.nJunling).DefaultIfEmpty(0).Max();

    private static int Basic(Guild guild) => BasicShare + (CSVGuildTech.Instance().GetItem(guild.level)?.nJunlingValue ?? 0);

    private static void Mail(Turn turn, Guild guild, Bowl? bowl)
    {
        foreach (var player in (bowl?.members ?? []).Except(bowl?.paid ?? []).Select(turn.World.Players.Find).OfType<Player>())
        {
            Mail(turn, guild, bowl!, player);
        }
    }

    private static void Mail(Turn turn, Guild guild, Bowl bowl, Player player) =>
        Mails.Send(turn.For(player), ForgottenShare, [new Reward(ERewardType.RT_Junling, 0, Basic(guild) + Extra(bowl))]);

    private static void Send(Turn turn)
    {
        var bowl = Today(turn, Guilds.Own(turn));
        var battle = YellowBattle.OwnGuild(turn);
        turn.Send(ProtocolType.SC_GUILD_ACTIVITY_INFO, new SCGuildActivityInfo
        {
            huangjin_member_count = battle?.huangjin_member_count ?? 0,
            huangjin_total_killed = battle?.huangjin_total_killed ?? 0,
            jubaopen_member_count = (uint)bowl.members!.Count,
            jubaopen_news = [.. bowl.members.AsEnumerable().Reverse().Select(turn.World.Players.Find).OfType<Player>()
                .Select(static player => player.Face.playername!)],
            extra_rewards = (uint)Extra(bowl),
        });
    }

    private static void Invest(Turn turn)
    {
        var bowl = Today(turn, Guilds.Own(turn));

        // Once a day, also for one who has changed his guild.
        if (Daily.Count(turn, Invested) > 0)
        {
            turn.Event(EGameEvent.GE_GUILD_INVEST_JUBAOPEN, (int)GuildError.INVEST_JUBAOPEN_ALREADY);
            return;
        }

        Daily.Add(turn, Invested);
        Assets.Pay(turn, ERewardType.RT_Junling, GuildRules.OrdersForTheBowl);
        Assets.Send(turn);
        bowl.members!.Add(turn.Player.Id);

        // The new count first: the event only makes the game redraw.
        Send(turn);
        turn.Event(EGameEvent.GE_GUILD_INVEST_JUBAOPEN, (int)GuildError.INVEST_JUBAOPEN_SUCCESS);
    }

    private static void Claim(Turn turn)
    {
        var guild = Guilds.Own(turn);
        var today = Today(turn, guild);
        if (guild.fullBowl is not { } bowl || !bowl.members!.Contains(turn.Player.Id))
        {
            throw new Refusal(today.members!.Contains(turn.Player.Id) ? "Guild_BowlTomorrow" : "Guild_BowlNothing");
        }

        if (bowl.paid!.Contains(turn.Player.Id))
        {
            turn.Event(EGameEvent.GE_GUILD_REWARD_JUBAOPEN, (int)GuildError.JUBAOPEN_REWARD_ALREADY);
            return;
        }

        bowl.paid.Add(turn.Player.Id);
        var (basic, extra) = (Basic(guild), Extra(bowl));
        Rewards.Give(turn, [new Reward(ERewardType.RT_Junling, 0, basic + extra)]);
        turn.Event(EGameEvent.GE_GUILD_REWARD_JUBAOPEN, (int)GuildError.JUBAOPEN_REWARD_SUCCESS, basic, extra);
    }
}
