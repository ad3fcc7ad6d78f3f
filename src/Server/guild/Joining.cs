using Shared;
using velmorprotocol;
using static Shared.GuildError;

namespace Server;

/// <summary>Finding a guild, founding one, and being let in.</summary>
internal static class Joining
{
    private const int GuildsPerMessage = 50;
    private const int MostApplications = 10;
    private const int FirstLevel = 1;
    private const int Withdraws = 1;
    private const int TakesAnybody = 1;

    // Without this delay, a player whose two requests cross each other would appear to join two guilds.
    private const int SecondsToOpenTheGate = 1;
    private const string Admits = "guild.admit";

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_REQ_GUILD_LIST, SendList);
        routes.On<CSReqCreateGuild>(ProtocolType.CS_REQ_CREATE_GUILD, Found);
        routes.On<CSReqApplyGuild>(ProtocolType.CS_REQ_APPLY_GUILD, Apply);
        routes.On(ProtocolType.CS_REQ_GUILD_APPLICANTS, SendApplicants);
        routes.On<CSReqPassGuildApplicant>(ProtocolType.CS_REQ_PASS_GUILD_APPLICANT, Pass);
        routes.On(ProtocolType.CS_REQ_REFUSE_ALL_APPLICANT, RefuseAll, SendApplicants);
        routes.On<GameEvent>(ProtocolType.CS_REQ_GUILD_CONFIG, SetRecruiting);
        routes.OnTimer(Admits, (turn, numbers) =>
        {
            // He may have joined another guild or thought better of it, and the last place may be gone.
            if (Guilds.Find(turn.World, numbers[0]) is { IsFull: false } guild
                && guild.applicants?.Contains(turn.Player.Id) == true && Guilds.Of(turn.World, turn.Player) is null)
            {
                Admit(turn, guild);
            }
        });
        routes.KeepsTimes<GuildLeft>(static (left, times) => times.Past(ref left.time));
    }

    /// <summary>Lets somebody who is in no guild ask for a place, and the guild answer in its way.</summary>
    public static void Knock(Turn turn, Guild guild)
    {
        (guild.applicants ??= []).Add(turn.Player.Id);
        if ((guild.recruiting & TakesAnybody) != 0)
        {
            turn.Later(SecondsToOpenTheGate, Admits, guild.id);
        }
        else if (guild.members!.Exists(member => turn.World.Players.Find((int)member.uid) is { IsBot: true }
            && (member == guild.Master || (member.IsOfficer && IsAway(turn, guild.Master!)))))
        {
            // A bot that leads the guild, or does so while its master is away.
            turn.Later(turn.Random.Next(3, 9), Admits, guild.id);
        }
        else
        {
            TellOfficers(turn, guild);
        }
    }

    /// <summary>The one way into a guild.</summary>
    public static void Admit(Turn turn, Guild guild)
    {
        var before = RankOf(turn, guild);
        guild.members!.Add(new GuildMemberInfo { uid = (uint)turn.Player.Id, total_contribution = Given(turn.Player) });
        WithdrawAll(turn);
        Mails.SendIfAway(turn, GuildLetters.TakenIn, guild.name ?? "");
        Guilds.SendMembership(turn);
        turn.Event(EGameEvent.GE_PASS_GUILD_APPLICANT, (int)APPLIED_PASSED_SUCCESS);
        if (RankOf(turn, guild) is var rank && rank < before)
        {
            Guilds.Report(turn, guild, GuildNewsMsgType.GUILD_NEWS_RANK_IMPROVE, new GuildNewsInfo { news_data = rank });
        }

        Guilds.TellMembers(turn, guild);
    }

    /// <summary>Keeps what a member has given for the time after he is gone.</summary>
    public static void NoteGifts(World world, GuildMemberInfo? member)
    {
        if (member is { total_contribution: > 0 } && world.Players.Find((int)member.uid) is { IsBot: false } player)
        {
            player.Part<GuildLeft>().given = member.total_contribution;
        }
    }

    /// <summary>Notes that a player is without a guild from now on.</summary>
    public static void NoteLeaving(Player player, long now) => player.Part<GuildLeft>().time = now;

    public static bool HasLeftSince(Player player, long time) => player.Look<GuildLeft>().time > time;

    public static void SendApplicants(Turn turn)
    {
        var guild = Guilds.Own(turn);
        var waiting = (guild.Member(turn.Player.Id)!.IsOfficer ? guild.applicants : null) ?? [];
        turn.Send(ProtocolType.SC_GUILD_APPLICANTS, new SCReqGuildApplicants
        {
            applicants = [.. waiting.Select(turn.World.Players.Find).OfType<Player>().Select(player => new GuildApplicantInfo
            {
                uid = (uint)player.Id,
                name = player.Face.playername,

                // The game looks for a title of this level.
                level = (uint)Math.Max(1, Power.Level(player)),
                fighting = (uint)Power.Of(player),
                total_contribution = Given(player),
                friend_warrior = Guilds.Leader(player),
                avatarinfo = player.Face.avatarInfo,
            })],
        });
    }

    private static void TellOfficers(Turn turn, Guild guild) => Guilds.ForEachPresent(turn, guild, static own =>
    {
        if (Guilds.Of(own.World, own.Player)!.Member(own.Player.Id)!.IsOfficer)
        {
            SendApplicants(own);
        }
    });

    private static bool IsAway(Turn turn, GuildMemberInfo member) => turn.World.Players.Find((int)member.uid)?.Session is null;

    /// <summary>What somebody who is in no guild has given to earlier ones.</summary>
    private static ulong Given(Player player) => player.IsBot ? BotGuilds.GivenBefore(player) : player.Look<GuildLeft>().given;

    private static uint RankOf(Turn turn, Guild guild) => Guilds.Ranked(turn.World).Find(other => other.id == guild.id)!.ranking;

    public static void SendList(Turn turn)
    {
        List<uint> applied = [.. Guilds.All(turn.World).Where(guild => guild.applicants?.Contains(turn.Player.Id) == true)
            .Select(static guild => (uint)guild.id)];
        foreach (var some in Guilds.Ranked(turn.World).Chunk(GuildsPerMessage).DefaultIfEmpty([]))
        {
            turn.Send(ProtocolType.SC_GUILD_LIST, new SCGuildList { guild_infos = [.. some], applied_guilds = applied });
            applied = [];
        }
    }

    private static void Found(Turn turn, CSReqCreateGuild request)
    {
        Limits.Require(turn, ELimitIndex.LI_Guild);
        var name = request.guild_name ?? "";
        if (Guilds.Of(turn.World, turn.Player) is not null)
        {
            turn.Event(EGameEvent.GE_APPLY_JOIN_GUILD, (int)ALREADY_HAS_GUILD);
            return;
        }

        if (!GuildBoard.IsFree(turn, name))
        {
            return;
        }

        var price = CSVGuildCreateCost.Instance().GetItem((int)request.pay_id) ?? throw new Refusal(Refusal.Malformed);
        Assets.Pay(turn, (ERewardType)price.nCostType, price.nCostCount);
        Assets.Send(turn);
        var guild = Guilds.Open(turn.World, Guilds.NextId(turn.World));
        (guild.name, guild.level, guild.flag) = (name, FirstLevel, [1, 1]);
        guild.members!.Add(new GuildMemberInfo
        {
            uid = (uint)turn.Player.Id,
            Post = EGuildTitleType.GUILD_TITLE_MASTER,
            total_contribution = Given(turn.Player),
        });
        WithdrawAll(turn);
        Guilds.SendAll(turn);
        turn.Send(ProtocolType.SC_CREATE_GUILD,
            new SCCreateGuild { guild_info = Guilds.Ranked(turn.World).Find(other => other.id == guild.id) });
        BotGuilds.Hear(turn, guild);
    }

    private static void Apply(Turn turn, CSReqApplyGuild request)
    {
        var guild = Guilds.Find(turn.World, (int)request.guild_id);
        if (request.op_type == Withdraws)
        {
            if (guild?.applicants?.Remove(turn.Player.Id) == true)
            {
                TellOfficers(turn, guild);
            }

            turn.Send(ProtocolType.SC_APPLY_GUILD, new SCApplyGuild { guild_id = request.guild_id });
            return;
        }

        Limits.Require(turn, ELimitIndex.LI_Guild);
        GuildError? reason = Guilds.Of(turn.World, turn.Player) is not null ? ALREADY_HAS_GUILD
            : guild is null ? APPLIED_GUILD_NOT_EXIST
            : guild.applicants?.Contains(turn.Player.Id) == true ? APPLIED_GUILD_ALREADY
            : guild.IsFull ? APPLIED_GUILD_FULL
            : HasLeftSince(turn.Player, turn.Now - (GuildRules.MinutesBetweenGuilds * 60)) ? APPLY_NOT_PASS_MIN_JOIN_TIME
            : Guilds.All(turn.World).Count(other => other.applicants?.Contains(turn.Player.Id) == true) >= MostApplications
                ? APPLYED_MAX_GUILDS
            : null;
        if (reason is { } code)
        {
            turn.Event(EGameEvent.GE_APPLY_JOIN_GUILD, (int)code);
            return;
        }

        Knock(turn, guild!);
        turn.Send(ProtocolType.SC_APPLY_GUILD, new SCApplyGuild { guild_id = request.guild_id, status = 1 });
    }

    private static void Pass(Turn turn, CSReqPassGuildApplicant request)
    {
        var guild = Guilds.Led(turn);
        var applicant = turn.World.Players.Find((int)request.applicant_uid);
        var theirs = applicant is null ? null : Guilds.Of(turn.World, applicant);
        var result = theirs?.id == guild.id ? APPLICANT_ALREADY_PASSED
            : theirs is not null ? APPLICANT_ALREADY_PASSED_OTHER
            : applicant is null || guild.applicants?.Contains(applicant.Id) != true ? APPLICANT_ALREADY_NOT_APPLIED
            : guild.IsFull ? GUILD_MEMBER_FULL
            : APPLICANT_PASSED_SUCCESS;
        if (result == APPLICANT_PASSED_SUCCESS)
        {
            Admit(turn.For(applicant!), guild);
        }

        turn.Event(EGameEvent.GE_PASS_GUILD_APPLICANT, (int)result);
        SendApplicants(turn);
    }

    private static void RefuseAll(Turn turn)
    {
        var guild = Guilds.Led(turn);
        foreach (var applicant in (guild.applicants ?? []).Select(turn.World.Players.Find).OfType<Player>())
        {
            // Nothing else tells him, also if he is here.
            Mails.Send(turn.For(applicant), GuildLetters.Refused, [], guild.name ?? "");
        }

        guild.applicants = null;
        turn.Event(EGameEvent.GE_GUILD_REFUSE_ALL_APPLICANTS, (int)REFUSE_ALL_APPLICANTS_SUCCESS);
        TellOfficers(turn, guild);
    }

    private static void SetRecruiting(Turn turn, GameEvent request)
    {
        var guild = Guilds.Led(turn);
        guild.recruiting = (guild.recruiting & ~TakesAnybody) | (request.Number(0) & TakesAnybody);
        turn.Send(ProtocolType.SC_GUILD_CONFIG, guild.recruiting);
        if ((guild.recruiting & TakesAnybody) != 0)
        {
            foreach (var applicant in (guild.applicants ?? []).Select(turn.World.Players.Find).OfType<Player>())
            {
                turn.For(applicant).Later(SecondsToOpenTheGate, Admits, guild.id);
            }
        }
    }

    private static void WithdrawAll(Turn turn)
    {
        foreach (var id in Guilds.All(turn.World).Where(guild => guild.applicants?.Contains(turn.Player.Id) == true)
            .Select(static guild => guild.id).ToList())
        {
            var guild = Guilds.Find(turn.World, id)!;
            guild.applicants!.Remove(turn.Player.Id);
            TellOfficers(turn, guild);
        }
    }

    private sealed class GuildLeft
    {
        public long time;
        public ulong given;
    }
}
