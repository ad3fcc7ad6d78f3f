using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The players' guilds, and what is shown of them.</summary>
internal static class Guilds
{
    private const int NewsKept = 30;

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_REQ_GUILD_BASE_INIFO, SendGuild);
        routes.On(ProtocolType.SC_GUILD_MEMBER_INFO, SendMembership);
        routes.On(ProtocolType.CS_REQ_GUILD_MEMBER_LIST, SendMembers);
        routes.On(ProtocolType.CS_REQ_GUILD_NEWS, SendNews);
        routes.AtLogin(LoginStep.Company, SendAll);
        routes.AtStart(Mend);
        routes.Shows(ERewardType.RT_GuildContribution, SendMembership);
        routes.KeepsTimes(static (world, times) =>
        {
            foreach (var guild in All(world).Select(guild => Find(world, guild.id)!).ToList())
            {
                times.Past(guild.appointed);
                times.Past(ref guild.handedOver);
                guild.members?.ForEach(member => times.Past(ref member.last_donate_time));
                guild.news?.ForEach(entry => times.Past(ref entry.op_time));
                if (guild.bowl is { } bowl)
                {
                    times.Day(ref bowl.day);
                }
            }
        });
    }

    /// <summary>A player's guild, for reading only.</summary>
    public static Guild? Of(World world, Player player) =>
        All(world).FirstOrDefault(guild => guild.Member(player.Id) is not null);

    /// <summary>The guild of the turn's player, to be changed.</summary>
    public static Guild Own(Turn turn) =>
        Find(turn.World, Of(turn.World, turn.Player)?.id ?? 0) ?? throw new Refusal("Refused_NoGuild");

    /// <summary>The same for what only its master and vice masters may do.</summary>
    public static Guild Led(Turn turn)
    {
        var guild = Own(turn);
        Refusal.Unless(guild.Member(turn.Player.Id)!.IsOfficer, Refusal.NotAllowed);
        return guild;
    }

    /// <summary>The same for what is left to its master.</summary>
    public static Guild Mastered(Turn turn)
    {
        var guild = Own(turn);
        Refusal.Unless(guild.Master?.uid == turn.Player.Id, Refusal.NotAllowed);
        return guild;
    }

    public static string? NameFor(World world, Player player) => Of(world, player)?.name;

    public static bool Exists(World world, int id) => Document(world, id).Look<Guild>().id != 0;

    /// <summary>The guild of an id, to be changed.</summary>
    public static Guild? Find(World world, int id) => id > 0 && Exists(world, id) ? Document(world, id).Part<Guild>() : null;

    /// <summary>The guild of an id, to be changed; made without members if there is none.</summary>
    public static Guild Open(World world, int id)
    {
        var count = world.Shared.Part<GuildIds>();
        count.highest = Math.Max(count.highest, id);
        return Document(world, id).Part(() => new Guild { id = id, members = [] });
    }

    public static int NextId(World world) => world.Shared.Look<GuildIds>().highest + 1;

    /// <summary>Ends a guild. What its members have in its bowl and what they gave stays theirs.</summary>
    public static void Close(Turn turn, Guild guild)
    {
        Cornucopia.PayOut(turn, guild);
        guild.members!.ForEach(member => Joining.NoteGifts(turn.World, member));
        Document(turn.World, guild.id).Delete();
    }

    /// <summary>For reading only.</summary>
    public static IEnumerable<Guild> All(World world) =>
        Enumerable.Range(1, world.Shared.Look<GuildIds>().highest).Select(id => Document(world, id).Look<Guild>())
            .Where(guild => guild.id != 0);

    public static void SendAll(Turn turn)
    {
        SendGuild(turn);
        SendMembership(turn);
    }

    /// <summary>
    /// Sends the player his own record as a member, and an officer the list of those who want to join. Without a guild he has no
    /// post in it, but still what he earned in others.
    /// </summary>
    public static void SendMembership(Turn turn)
    {
        var guild = Of(turn.World, turn.Player);
        turn.Send(ProtocolType.SC_GUILD_MEMBER_INFO, new SCGuildMemberInfo
        {
            member_self = guild is not null
                ? Describe(turn, guild, guild.Member(turn.Player.Id)!, turn.Player)
                : new GuildMemberInfo
                {
                    uid = (uint)turn.Player.Id,
                    name = turn.Player.Face.playername,
                    cur_contribution = Spendable(turn.Player),
                },
        });
        if (guild?.Member(turn.Player.Id) is { IsOfficer: true })
        {
            Joining.SendApplicants(turn);
        }
    }

    public static void SendMembers(Turn turn)
    {
        var guild = Own(turn);
        turn.Send(ProtocolType.SC_GUILD_MEMBER_LIST, new SCReqGuildMemberList
        {
            members = [.. from member in guild.members
                          let player = turn.World.Players.Find((int)member.uid)
                          where player is not null
                          orderby member.title descending, member.total_contribution descending
                          select Describe(turn, guild, member, player)],
        });
    }

    /// <summary>Sends the guild to those of its members who are in the game.</summary>
    public static void Tell(Turn turn, Guild guild) => ForEachPresent(turn, guild, SendGuild);

    /// <summary>The same with its members: one has come or gone or has another post, and others may be looking at the list.</summary>
    public static void TellMembers(Turn turn, Guild guild)
    {
        Tell(turn, guild);
        ForEachPresent(turn, guild, SendMembers);
    }

    public static void ForEachPresent(Turn turn, Guild guild, Action<Turn> send)
    {
        foreach (var player in turn.World.Players.Online.Where(player => guild.Member(player.Id) is not null))
        {
            send(turn.For(player));
        }
    }

    /// <summary>All guilds, the strongest first.</summary>
    public static List<GuildDetailInfo> Ranked(World world)
    {
        List<GuildDetailInfo> ranked = [.. from guild in All(world)
                                           let shown = Describe(world, guild)
                                           orderby shown.total_fighting descending, shown.id
                                           select shown];
        foreach (var (place, guild) in ranked.Index())
        {
            guild.ranking = (uint)(place + 1);
        }

        return ranked;
    }

    /// <param name="entry">Its number and its time are set here.</param>
    public static void Report(Turn turn, Guild guild, GuildNewsMsgType type, GuildNewsInfo entry)
    {
        (entry.op_type, entry.op_time) = ((uint)type, (uint)turn.Now);
        entry.news_id = 1 + (guild.news is [var last, ..] ? last.news_id : 0);
        guild.news = [entry, .. (guild.news ?? []).Take(NewsKept - 1)];
    }

    /// <summary>Takes a player out without telling him. A guild whose last member leaves ends.</summary>
    public static void Remove(Turn turn, Guild guild, int player)
    {
        Joining.NoteGifts(turn.World, guild.Member(player));
        if (turn.World.Players.Find(player) is { IsBot: false } gone)
        {
            Cornucopia.PayOut(turn, guild, gone);
        }

        guild.members!.RemoveAll(member => member.uid == player);
        guild.appointed?.Remove(player);
        if (guild.members.Count == 0)
        {
            Close(turn, guild);
        }
        else if (guild.Master is null)
        {
            Crown(turn, guild, Heir(guild));
        }
    }

    /// <summary>Players can be removed while the game stands still. What they led passes on.</summary>
    private static void Mend(Turn turn)
    {
        foreach (var id in All(turn.World).Select(static guild => guild.id).ToList())
        {
            var guild = Find(turn.World, id)!;
            GuildBoard.Mend(guild);
            guild.applicants?.RemoveAll(applicant => turn.World.Players.Find(applicant) is null);
            foreach (var gone in guild.members!.FindAll(member => turn.World.Players.Find((int)member.uid) is null))
            {
                Remove(turn, guild, (int)gone.uid);
            }
        }
    }

    /// <summary>Makes a member master, without telling him or the others.</summary>
    public static void Crown(Turn turn, Guild guild, GuildMemberInfo heir)
    {
        var player = turn.World.Players.Find((int)heir.uid);
        heir.Post = EGuildTitleType.GUILD_TITLE_MASTER;
        guild.appointed?.Remove((int)heir.uid);
        Report(turn, guild, GuildNewsMsgType.GUILD_NEWS_MASTER_AUTO_TRANS,
            new GuildNewsInfo { op_name = guild.name, char_uid = heir.uid, char_name = player?.Face.playername });
        if (player is not null)
        {
            Mails.Send(turn.For(player), GuildLetters.HandedOver, [], guild.name ?? "");
        }
    }

    // The vice masters come first, and then who has given most.
    private static GuildMemberInfo Heir(Guild guild) => guild.members!.OrderByDescending(static member => member.title)
        .ThenByDescending(static member => member.total_contribution).First();

    private static ulong Spendable(Player player) => (ulong)Assets.InGroup(player, ERewardType.RT_GuildContribution);

    // The game lists the news of the guild's days as they come, and puts the others on top, each over the one before.
    public static void SendNews(Turn turn)
    {
        // The guild war goes on when somebody asks for it, and has its part in the news.
        GuildWar.Mode.Advance(turn);
        turn.Send(ProtocolType.SC_GUILD_NEWS, new SCReqGuildNews
        {
            news = [.. (Own(turn).news ?? []).OrderBy(static entry =>
                entry.op_type < (uint)GuildNewsMsgType.GUILD_NEWS_GUILD_WAR_STATE ? 0 : entry.news_id)],
        });
    }

    private static Document Document(World world, int id) =>
        world.Documents.Get("guild:" + id.ToString(CultureInfo.InvariantCulture));

    // A guild with the id 0 means none.
    private static void SendGuild(Turn turn)
    {
        var own = Of(turn.World, turn.Player)?.id;
        turn.Send(ProtocolType.SC_GUILD_BASE_INFO, new SCGuildBaseInfo
        {
            guild_info = own is null ? new GuildDetailInfo() : Ranked(turn.World).Find(guild => guild.id == own),
        });
    }

    private static GuildDetailInfo Describe(World world, Guild guild) => new()
    {
        id = (uint)guild.id,
        name = guild.name,
        level = (uint)guild.level,
        desc = guild.description,
        notice = guild.notice,
        exp = (uint)guild.exp,
        money = (ulong)guild.tickets,
        mem_count = (uint)guild.members!.Count,
        master_uid = guild.Master?.uid ?? 0,
        master_name = guild.Master is { } master ? world.Players.Find((int)master.uid)?.Face.playername : null,
        total_fighting = (uint)guild.members.Sum(member =>
            world.Players.Find((int)member.uid) is { } player ? Power.Of(player) : 0L),
        labels = guild.flag,
        recuit_type = (uint)guild.recruiting,
    };

    private static GuildMemberInfo Describe(Turn turn, Guild guild, GuildMemberInfo member, Player player) => new()
    {
        uid = member.uid,
        title = member.title,
        total_contribution = member.total_contribution,

        // The game takes any time but 0 as permission to donate.
        last_donate_time = Donations.IsDue(turn, member) ? Math.Max(1, member.last_donate_time) : 0,
        guild_id = (uint)guild.id,
        name = player.Face.playername,
        level = (uint)Power.Level(player),
        fighting = (uint)Power.Of(player),
        cur_contribution = Spendable(player),
        last_online_time = (uint)(player.IsBot ? BotGuilds.LastSeen(turn, player) : Reserved.AwaySince(player)),
        friend_warrior = Leader(player),
    };

    /// <summary>The general that a player shows to others.</summary>
    public static uint Leader(Player player) => (uint)(Cards.Commanders(player).FirstOrDefault()?.cardID ?? 0);

    private sealed class GuildIds
    {
        public int highest;
    }
}
