using Shared;
using velmorprotocol;
using static Shared.GuildError;

namespace Server;

/// <summary>Members call on each other. A visit brings orders, and leaves a line with both.</summary>
internal static class Visits
{
    private const int MostReceived = 5;
    private const int MessagesKept = 20;
    private const int IsVisit = 1;
    private const int LongestAbsence = 7 * ServerClock.SecondsADay;
    private const string Made = "guild visits made";
    private const string Received = "guild visits received";

    public static void Register(Routes routes)
    {
        routes.On<CSReqVisitGuildMember>(ProtocolType.CS_REQ_VISIT_GUILD_MEMBER,
            static (turn, request) => Visit(turn, request.visiting_uid));
        routes.On<CSReqGuildVisitBack>(ProtocolType.CS_REQ_GUILD_VISIT_BACK, VisitBack);
        routes.On(ProtocolType.CS_REQ_GET_GUILD_MEMBER_MSG, SendMessages);
        routes.On(ProtocolType.CS_REQ_GET_GUILD_MSG_FLAG, static turn =>
        {
            turn.World.Routes.ShowTown(turn);
            SendFlags(turn);
        });
        routes.KeepsTimes<Callers>(static (callers, times) => callers.messages?.ForEach(message => times.Past(ref message.op_time)));
    }

    /// <summary>Whether there is something new on the notice board and among the player's own messages.</summary>
    public static void SendFlags(Turn turn) => turn.Send(ProtocolType.SC_GET_GUILD_MSG_FLAG, new SCGetGuildMsgFlag
    {
        guild_msg_flag = Guilds.Of(turn.World, turn.Player) is { } guild && GuildBoard.HasNews(turn.Player, guild) ? 1u : 0,
        member_msg_flag = turn.Player.Look<Callers>().hasNews ? 1u : 0,
    });

    /// <summary>Notes a visit with both, and tells the one who is visited.</summary>
    public static void Note(Turn turn, Player host)
    {
        var visitor = turn.Player;
        var message = new GuildMemberMsgNode
        {
            op_time = (uint)turn.Now,
            op_type = IsVisit,
            op_uid = (uint)visitor.Id,
            op_name = visitor.Face.playername,
            char_uid = (uint)host.Id,
            char_name = host.Face.playername,
        };
        var hosts = turn.For(host);
        Daily.Add(hosts, Received);
        Keep(visitor, message);
        Keep(host, message);
        if (!host.IsBot)
        {
            host.Part<Callers>().hasNews = true;
            hosts.Event(EGameEvent.GE_VISIT_GUILD_MEMBER, [(int)VISITED_PLAYER_NOTIFIED], [visitor.Face.playername ?? ""]);
            SendFlags(hosts);
        }
    }

    public static bool HasRoomToday(Turn host) => Daily.Count(host, Received) < MostReceived;

    /// <summary>The other has visited the player today.</summary>
    public static bool HasCalled(Turn turn, Player other) => turn.Player.Look<Callers>().messages?
        .Exists(message => message.op_uid == other.Id && message.op_time >= ServerClock.Midnight(turn.World)) == true;

    private static void Keep(Player player, GuildMemberMsgNode message)
    {
        if (!player.IsBot)
        {
            var callers = player.Part<Callers>();
            callers.messages = [message, .. (callers.messages ?? []).Take(MessagesKept - 1)];
        }
    }

    private static bool Visit(Turn turn, uint id)
    {
        var guild = Guilds.Own(turn);
        var host = guild.Member((int)id) is null ? null : turn.World.Players.Find((int)id);
        Refusal.Unless(host != turn.Player, "UI_Guild_DontVisitYourSelf");
        GuildError? reason = host is null ? VISITING_PLAYER_NOT_SELF_GUILD
            : Daily.Count(turn, Made) >= GuildRules.VisitsADay ? VISITING_PLAYER_MAX
            : !HasRoomToday(turn.For(host)) ? VISITED_PLAYER_MAX
            : Reserved.AwaySince(host) is var away and > 0 && turn.Now - away > LongestAbsence ? VISITED_PLAYER_NOT_ACTIVE
            : null;
        if (reason is { } code)
        {
            turn.Event(EGameEvent.GE_VISIT_GUILD_MEMBER, (int)code);
            return false;
        }

        Daily.Add(turn, Made);
        Note(turn, host!);
        if (host!.IsBot)
        {
            BotGuilds.Return(turn, host);
        }

        Rewards.Give(turn, [new Reward(ERewardType.RT_Junling, 0, GuildRules.OrdersAVisit)]);
        turn.Send(ProtocolType.SC_VISIT_GUILD_MEMBER,
            new SCVisitGuildMember { obtained_junling = GuildRules.OrdersAVisit, visited_name = host.Face.playername });
        return true;
    }

    private static void VisitBack(Turn turn, CSReqGuildVisitBack request)
    {
        var known = turn.Player.Look<Callers>().messages ?? [];
        Refusal.Unless(known.Exists(message => message.op_time == request.op_time && message.op_uid == request.op_uid
            && message.char_uid == turn.Player.Id), Refusal.Gone);
        Refusal.Unless(!known.Exists(message => message.op_time >= request.op_time && message.op_uid == turn.Player.Id
            && message.char_uid == request.op_uid), Refusal.AlreadyDone);
        if (Visit(turn, request.op_uid))
        {
            // The window of the messages has no place of its own to say what came of it.
            turn.Event(EGameEvent.GE_AssetAddInfo, (int)ERewardType.RT_Junling, 0, GuildRules.OrdersAVisit, (int)ERewardSourceType.RST_Guild);
            SendMessages(turn);
        }
    }

    private static void SendMessages(Turn turn)
    {
        if (turn.Player.Look<Callers>().hasNews)
        {
            turn.Player.Part<Callers>().hasNews = false;
        }

        turn.Send(ProtocolType.SC_GET_GUILD_MEMBER_MSG,
            new SCGetGuildMemberMsg { msg_list = turn.Player.Look<Callers>().messages });
        SendFlags(turn);
    }

    private sealed class Callers
    {
        /// <summary>Newest first.</summary>
        public List<GuildMemberMsgNode>? messages;

        public bool hasNews;
    }
}
