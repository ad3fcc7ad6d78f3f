using Shared;
using velmorprotocol;
using static Shared.EGuildTitleType;
using static Shared.GuildError;

namespace Server;

/// <summary>Leaving a guild, being sent away, and the posts in between.</summary>
internal static class Membership
{
    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_REQ_QUIT_GUILD, Quit);
        routes.On(ProtocolType.CS_REQ_DISMISS_GUILD, Dissolve);
        routes.On<CSReqKickoffGuildMember>(ProtocolType.CS_REQ_KICKOFF_GUILD_MEMBER, Expel);
        routes.On<CSReqViceMasterTitleChange>(ProtocolType.CS_REQ_VICE_MASTER_TITLE_CHANGE, ChangePost);
    }

    private static void Quit(Turn turn)
    {
        var guild = Guilds.Own(turn);
        Refusal.Unless(guild.Master?.uid != turn.Player.Id || guild.members!.Count == 1, "UI_Guild_LeardLimit");
        Guilds.Remove(turn, guild, turn.Player.Id);
        Joining.NoteLeaving(turn.Player, turn.Now);
        turn.Send(ProtocolType.SC_QUIT_GUILD, new SCQuitGuild { guild_id = (uint)guild.id });
        Guilds.SendAll(turn);
        Guilds.TellMembers(turn, guild);
    }

    private static void Dissolve(Turn turn)
    {
        var guild = Guilds.Mastered(turn);
        foreach (var member in guild.members!.Select(member => turn.World.Players.Find((int)member.uid)).OfType<Player>())
        {
            Mails.SendIfAway(turn.For(member), GuildLetters.Dissolved, guild.name ?? "");
        }

        Guilds.Close(turn, guild);
        turn.Send(ProtocolType.SC_DISMISS_GUILD, new SCDismissGuild { cur_guild_id = (uint)guild.id });

        foreach (var player in turn.World.Players.Online.Where(player => guild.Member(player.Id) is not null).ToList())
        {
            if (player != turn.Player)
            {
                turn.For(player).Event(EGameEvent.GE_KICK_GUILD_MEMBER, (int)PLAYER_KICKED_SUCCESS);
            }

            // By now the master's windows are closed, and with them what would tell him.
            // The others would think that only they had to go.
            turn.For(player).Event(EGameEvent.GE_PopMessageBox, [], ["UI_Guild_DissolveSuccess"]);
            Guilds.SendAll(turn.For(player));
        }
    }

    private static void Expel(Turn turn, CSReqKickoffGuildMember request)
    {
        var guild = Guilds.Own(turn);
        var member = guild.Member((int)request.member_uid);
        if (member is null || member.title >= guild.Member(turn.Player.Id)!.title)
        {
            turn.Event(EGameEvent.GE_KICK_GUILD_MEMBER, (int)(member is null ? PLAYER_NOT_SELF_GUILD : KICK_PLAYER_NOT_ALLOWED));
            return;
        }

        var player = turn.World.Players.Find((int)member.uid)!;
        Guilds.Remove(turn, guild, player.Id);
        Mails.SendIfAway(turn.For(player), GuildLetters.SentAway, guild.name ?? "");
        Guilds.TellMembers(turn, guild);
        turn.Event(EGameEvent.GE_KICK_GUILD_MEMBER, [(int)KICK_PLAYER_SUCCESS], [player.Face.playername ?? ""]);
        turn.For(player).Event(EGameEvent.GE_KICK_GUILD_MEMBER, (int)PLAYER_KICKED_SUCCESS);
        Guilds.SendAll(turn.For(player));
    }

    private static void ChangePost(Turn turn, CSReqViceMasterTitleChange request)
    {
        var guild = Guilds.Own(turn);
        var (self, member) = (guild.Member(turn.Player.Id)!, guild.Member((int)request.op_uid));
        var change = (EGuildChangeViceMasterTitleType)request.op_type;
        Refusal.Unless(Enum.IsDefined(change) && member != self, Refusal.Malformed);
        if ((member is null ? PLAYER_NOT_SELF_GUILD
            : self.Post != GUILD_TITLE_MASTER ? OP_VICE_MASTER_NOT_ALLOWED
            : Fault(turn, guild, member, change)) is { } fault)
        {
            turn.Event(EGameEvent.GE_CHANGE_GUILD_VICE_MEMBER_TITLE, (int)fault);
            return;
        }

        var player = turn.World.Players.Find((int)member!.uid)!;
        var appointed = guild.appointed ??= [];
        appointed.Remove(player.Id);
        switch (change)
        {
            case EGuildChangeViceMasterTitleType.CHANGE_UP_TO_VICE_MASTER:
                member.Post = GUILD_TITLE_VICE_MASTER;
                appointed[player.Id] = turn.Now;
                Guilds.Report(turn, guild, GuildNewsMsgType.GUILD_NEWS_BE_VICE_MASTER,
                    new GuildNewsInfo { char_uid = member.uid, char_name = player.Face.playername });
                break;
            case EGuildChangeViceMasterTitleType.CHANGE_DOWN_FROM_VICE_MASTER:
                member.Post = GUILD_TITLE_COMMON;
                Mails.Send(turn.For(player), GuildLetters.Relieved, [], guild.name ?? "");
                break;
            default:
                (self.Post, guild.handedOver) = (GUILD_TITLE_VICE_MASTER, turn.Now);
                Guilds.Crown(turn, guild, member);
                break;
        }

        Guilds.TellMembers(turn, guild);
        turn.Send(ProtocolType.SC_VICE_MASTER_TITLE_CHANGE,
            new SCViceMasterTitleChange { op_uid = member.uid, new_title = member.title });
        Guilds.SendMembership(turn);
        Guilds.SendMembership(turn.For(player));
    }

    private static GuildError? Fault(Turn turn, Guild guild, GuildMemberInfo member, EGuildChangeViceMasterTitleType change)
    {
        var midnight = ServerClock.Midnight(turn.World);
        switch (change)
        {
            case EGuildChangeViceMasterTitleType.CHANGE_UP_TO_VICE_MASTER:
                return member.Post != GUILD_TITLE_COMMON ? CAN_NOT_UP_AS_NOT_COMM
                    : guild.members!.Count(static other => other.Post == GUILD_TITLE_VICE_MASTER) >= GuildRules.ViceMasters
                        ? GUILD_ALREADY_MAX_VICE_COUNT
                    : null;
            case EGuildChangeViceMasterTitleType.CHANGE_DOWN_FROM_VICE_MASTER:
                return member.Post != GUILD_TITLE_VICE_MASTER ? CAN_NOT_DOWN_AS_NOT_VICE
                    : guild.appointed?.GetValueOrDefault((int)member.uid) >= midnight ? DOWN_TODAY_VICE_MASTER
                    : null;
            default:
                Refusal.Unless(member.Post == GUILD_TITLE_VICE_MASTER, "Guild_OnlyToVice");
                return guild.handedOver >= midnight ? TRANS_TODAY_MASTER : null;
        }
    }
}
