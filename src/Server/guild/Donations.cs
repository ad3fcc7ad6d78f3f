using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What members give to their guild, and how it grows by that.</summary>
internal static class Donations
{
    private const string Donated = "guild donation";

    public static void Register(Routes routes)
    {
        routes.On<CSReqDonateToGuild>(ProtocolType.CS_REQ_DONATE_TO_GUILD, Donate);
        routes.On(ProtocolType.CS_REQ_GET_GUILD_TECH, static turn =>
            turn.Send(ProtocolType.SC_GET_GUILD_TECH, new SCGetGuildTech { guild_tech_level = TechLevel(Guilds.Own(turn)) }));
    }

    /// <summary>The member hasn't donated today.</summary>
    public static bool IsDue(Turn turn, GuildMemberInfo member) => member.last_donate_time < ServerClock.Midnight(turn.World);

    /// <summary>Counts a gift that has been paid.</summary>
    public static void Take(Turn turn, Guild guild, CSVGuildDonation.Item gift)
    {
        var member = guild.Member(turn.Player.Id)!;
        member.last_donate_time = (uint)turn.Now;
        member.total_contribution += (ulong)gift.nDonationValue;
        guild.tickets += gift.nDonationExp;
        Guilds.Report(turn, guild, GuildNewsMsgType.GUILD_NEWS_MEMBER_DONATE, NewsOf(turn.Player, gift));
        TellTickets(turn, guild, gift.nDonationExp);
        Grow(turn, guild, gift.nDonationExp);
    }

    /// <summary>What the guild reads of a gift. It names no second player, and has the kind of the gift in that place.</summary>
    public static GuildNewsInfo NewsOf(Player donor, CSVGuildDonation.Item gift) => new()
    {
        op_type = (uint)GuildNewsMsgType.GUILD_NEWS_MEMBER_DONATE,
        op_uid = (uint)donor.Id,
        op_name = donor.Face.playername,
        char_uid = (uint)gift.nDonationType,
        news_data = (uint)gift.nDonationCount,
        news_data1 = (uint)gift.nDonationValue,
    };

    // One line a day, whose number grows: the news has no room for a line per gift.
    private static void TellTickets(Turn turn, Guild guild, int tickets)
    {
        const GuildNewsMsgType Brought = GuildNewsMsgType.GUILD_NEWS_ENTRY_DONATE;
        var today = guild.news?.Find(entry => entry.op_type == (uint)Brought && entry.op_time >= ServerClock.Midnight(turn.World));
        if (today is null)
        {
            Guilds.Report(turn, guild, Brought, today = new GuildNewsInfo());
        }

        (today.news_data, today.news_data1) = (today.news_data + (uint)tickets, (uint)guild.tickets);
    }

    // The techs keep up with the guild.
    private static uint TechLevel(Guild guild) => (uint)(guild.LevelRow?.nTechLevel ?? 0);

    private static void Donate(Turn turn, CSReqDonateToGuild request)
    {
        var guild = Guilds.Own(turn);
        var gift = CSVGuildDonation.Instance().GetItem((int)request.donate_id) ?? throw new Refusal(Refusal.Malformed);

        // By the day and not by the guild: otherwise a player could donate to several, and earn each time.
        if (Daily.Count(turn, Donated) > 0)
        {
            var isNew = IsDue(turn, guild.Member(turn.Player.Id)!);
            turn.Event(EGameEvent.GE_DONATE_TO_GUILD,
                (int)(isNew ? GuildError.DONATE_NOT_PASS_MIN_JOIN_TIME : GuildError.DONATE_ALREADY_TODAY));
            return;
        }

        Daily.Add(turn, Donated);
        Assets.Pay(turn, (ERewardType)gift.nDonationType, gift.nDonationCount);
        Assets.Add(turn.Player, ERewardType.RT_GuildContribution, gift.nDonationValue);
        Assets.Send(turn);
        Take(turn, guild, gift);
        Guilds.SendMembership(turn);
        turn.Send(ProtocolType.SC_DONATE_TO_GUILD, new SCDonateToGuild
        {
            cur_contribution = (ulong)Assets.InGroup(turn.Player, ERewardType.RT_GuildContribution),
            total_contribution = guild.Member(turn.Player.Id)!.total_contribution,
            guild_money = (ulong)guild.tickets,
            guild_exp = (uint)guild.exp,
            guild_level = (uint)guild.level,
            guild_tech_level = TechLevel(guild),
        });
        Guilds.SendNews(turn);
        Guilds.Tell(turn, guild);
    }

    private static void Grow(Turn turn, Guild guild, int exp)
    {
        guild.exp += exp;
        while (guild.LevelRow is { nExp: > 0 } row && guild.exp >= row.nExp)
        {
            (guild.exp, guild.level) = (guild.exp - row.nExp, guild.level + 1);
            Guilds.Report(turn, guild, GuildNewsMsgType.GUILD_NEWS_GUILD_UPGRADE,
                new GuildNewsInfo { news_data = (uint)guild.level });
        }
    }
}
