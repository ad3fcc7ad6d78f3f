using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The players' guilds, and what is shown of them.</summary>
internal static class Guilds
{
    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_REQ_GUILD_BASE_INIFO, SendGuild);
        routes.On(ProtocolType.SC_GUILD_MEMBER_INFO, SendMembership);
        routes.On(ProtocolType.CS_REQ_GUILD_MEMBER_LIST, turn => turn.Send(ProtocolType.SC_GUILD_MEMBER_LIST, new SCReqGuildMemberList { members = [.. Members(turn.World, Own(turn))] }));
        routes.On(ProtocolType.CS_REQ_GUILD_NEWS, turn => turn.Send(ProtocolType.SC_GUILD_NEWS, new SCReqGuildNews { news = Own(turn).news }));
        routes.On(ProtocolType.CS_REQ_GUILD_APPLICANTS, SendApplicants);
        routes.AtLogin(LoginStep.Company, SendAll);
        routes.Shows(ERewardType.RT_GuildContribution, SendMembership);
    }

    /// <summary>A player's guild, for reading only.</summary>
    public static Guild? Of(World world, Player player) => All(world).FirstOrDefault(guild => guild.members!.Exists(member => member.uid == player.Id));

    public static string? NameFor(World world, Player player) => Of(world, player)?.name;

    public static bool Exists(World world, int id) => Document(world, id).Look<Guild>().id != 0;

    /// <summary>The guild of an id, to be changed; made without members if there is none.</summary>
    public static Guild Open(World world, int id)
    {
        var count = world.Shared.Part<GuildIds>();
        count.highest = Math.Max(count.highest, id);
        return Document(world, id).Part(() => new Guild { id = id, members = [] });
    }

    public static void SendAll(Turn turn)
    {
        SendGuild(turn);
        SendMembership(turn);
    }

    /// <summary>Sends the player's own record as a member, if there is one.</summary>
    public static void SendMembership(Turn turn)
    {
        if (Of(turn.World, turn.Player) is { } guild)
        {
            turn.Send(ProtocolType.SC_GUILD_MEMBER_INFO, new SCGuildMemberInfo { member_self = Members(turn.World, guild).First(member => member.uid == turn.Player.Id) });
        }
    }

    private static Document Document(World world, int id) => world.Documents.Get("guild:" + id.ToString(CultureInfo.InvariantCulture));

    private static IEnumerable<Guild> All(World world) =>
        Enumerable.Range(1, world.Shared.Look<GuildIds>().highest).Select(id => Document(world, id).Look<Guild>()).Where(guild => guild.id != 0);

    private static Guild Own(Turn turn) => Of(turn.World, turn.Player) ?? throw new Refusal("Refused_NoGuild");

    // A guild with the id 0 means none.
    private static void SendGuild(Turn turn) =>
        turn.Send(ProtocolType.SC_GUILD_BASE_INFO, new SCGuildBaseInfo { guild_info = Of(turn.World, turn.Player) is { } guild ? Describe(turn.World, guild) : new GuildDetailInfo() });

    private static void SendApplicants(Turn turn)
    {
        var guild = Own(turn);
        var isOfficer = guild.members!.Exists(member => member.uid == turn.Player.Id && member.title != (uint)EGuildTitleType.GUILD_TITLE_COMMON);
        var waiting = (isOfficer ? guild.applicants : null) ?? [];
        turn.Send(ProtocolType.SC_GUILD_APPLICANTS, new SCReqGuildApplicants
        {
            applicants = [.. waiting.Select(turn.World.Players.Find).OfType<Player>().Select(player => new GuildApplicantInfo
            {
                uid = (uint)player.Id,
                name = player.Face.playername,
                level = (uint)Power.Level(player),
                fighting = (uint)Power.Of(player),
                friend_warrior = Leader(player),
                avatarinfo = player.Face.avatarInfo,
            })],
        });
    }

    private static GuildDetailInfo Describe(World world, Guild guild)
    {
        var members = Members(world, guild).ToList();
        var master = members.Find(member => member.title == (uint)EGuildTitleType.GUILD_TITLE_MASTER);
        var power = PowerOf(world, guild);
        return new GuildDetailInfo
        {
            id = (uint)guild.id,
            name = guild.name,
            level = (uint)guild.level,
            desc = guild.description,
            notice = guild.notice,
            mem_count = (uint)members.Count,
            master_uid = master?.uid ?? 0,
            master_name = master?.name,
            total_fighting = (uint)power,
            ranking = 1 + (uint)All(world).Count(other => PowerOf(world, other) > power),
            labels = guild.flag,
        };
    }

    private static long PowerOf(World world, Guild guild) => guild.members!.Sum(member => world.Players.Find((int)member.uid) is { } player ? Power.Of(player) : 0L);

    private static IEnumerable<GuildMemberInfo> Members(World world, Guild guild) =>
        from member in guild.members
        let player = world.Players.Find((int)member.uid)
        where player is not null
        select new GuildMemberInfo
        {
            uid = member.uid,
            title = member.title,
            total_contribution = member.total_contribution,
            last_donate_time = member.last_donate_time,
            guild_id = (uint)guild.id,
            name = player.Face.playername,
            level = (uint)Power.Level(player),
            fighting = (uint)Power.Of(player),
            cur_contribution = (ulong)Assets.InGroup(player, ERewardType.RT_GuildContribution),
            last_online_time = (uint)Reserved.AwaySince(player),
            friend_warrior = Leader(player),
        };

    private static uint Leader(Player player) => (uint)(Cards.Commanders(player).FirstOrDefault()?.cardID ?? 0);

    private sealed class GuildIds
    {
        public int highest;
    }
}
