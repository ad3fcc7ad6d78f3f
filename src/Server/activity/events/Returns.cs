using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// A player who comes back after many days finds tasks with good rewards, and can name the friend who called him back. The friend
/// gets letters for the days on which he comes and the money that he spends.
/// </summary>
internal static class Returns
{
    private const int Settings = 1;
    private const int Unfetched = 431;
    private const int DemoAway = 34;

    // Why a friend can't be named, apart from the two reasons that have an event.
    private const int NoSuchFriend = 1;

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_PLAYER_RETURN_INFO, Send);
        routes.On<GameEvent>(ProtocolType.CS_PLAYER_RETURN_GET_REWARD, Claim, Send);
        routes.On<GameEvent>(ProtocolType.CS_PLAYER_RETURN_SET_CALLER, Ask);
        routes.On(ProtocolType.CS_PLAYER_SET_CALLER_CONFIRM, Bind);
        routes.AtLogin(LoginStep.Progress, Send);
        routes.EachDay(turn => Visit(turn, ServerClock.Day(turn.World) + 1));
        routes.OnDeed(Count);
        routes.ForDemo(DemoStep.Company, turn => Welcome(turn, DemoAway));
        routes.Command("away DAYS", (turn, words) =>
        {
            var today = ServerClock.Day(turn.World) + 1;
            Of(turn).seen = today - words.Number(0);
            Visit(turn, today);
        });
        routes.KeepsTimes<Homecoming>(static (own, times) =>
        {
            times.Day(ref own.seen, first: 1);
            times.Past(ref own.came);
            times.End(ref own.closes, LongestStay);
        });
    }

    /// <summary>Whether a friend could call the player back: he has been away for so long that he would be welcomed.</summary>
    public static bool Awaits(World world, Player player) =>
        player is { IsBot: false, Session: null } && player.Look<Homecoming>().seen is > 0 and var seen
        && ServerClock.Day(world) + 1 - seen >= CSVPlayerReturnConf.Instance().GetItem(Settings)?.nAFKDays;

    private static long LongestStay =>
        (CSVPlayerReturnConf.Instance().GetItem(Settings)?.nDurationDays ?? 0) * (long)ServerClock.SecondsADay;

    private static Homecoming Of(Turn turn) => turn.Player.Part<Homecoming>();

    private static bool IsRunning(Turn turn) => turn.Player.Look<Homecoming>() is { type: not 0 } own && own.closes >= turn.Now;

    private static CSVPlayerReturnType.Item? TypeOf(Homecoming own) => CSVPlayerReturnType.Instance().GetItem(own.type);

    private static int DayOf(Turn turn) => ServerClock.Day(turn.World) - ServerClock.Day(turn.World, Of(turn).came) + 1;

    private static void Visit(Turn turn, int today)
    {
        var own = Of(turn);
        // A player who left before he had a character was never here.
        var away = own.seen == 0 || !turn.Player.HasCharacter ? 0 : today - own.seen;
        own.seen = Math.Max(own.seen, today);
        if (!IsRunning(turn) && own.type != 0)
        {
            Quests.Mail(turn, own.tasks, Unfetched);
            own.type = 0;
        }

        if (away >= CSVPlayerReturnConf.Instance().GetItem(Settings)?.nAFKDays)
        {
            Welcome(turn, away);
            Mails.Send(turn, TypeOf(own)?.nSelfReturnMail ?? 0);
        }
        else if (IsRunning(turn) && away > 0)
        {
            // Yesterday's tasks make room for today's.
            Quests.Mail(turn, own.tasks.Where(IsDaily), Unfetched);
            own.tasks.RemoveAll(IsDaily);
            BeginDay(turn);
        }

        Send(turn);
    }

    private static void Welcome(Turn turn, int away)
    {
        var type = CSVPlayerReturnType.Instance().m_kItems.Values.Where(type => type.nAFKDays <= away)
            .MaxBy(type => type.nAFKDays);
        if (type is null || LongestStay == 0)
        {
            return;
        }

        var own = Of(turn);
        Quests.Mail(turn, own.tasks, Unfetched);
        (own.type, own.away, own.came, own.closes) =
            (type.id, away, turn.Now, turn.Now + LongestStay);
        (own.friend, own.asked, own.days, own.money, own.tasks) = (0, 0, 0, 0, []);
        BeginDay(turn);
    }

    private static void BeginDay(Turn turn)
    {
        var own = Of(turn);
        own.days++;
        Quests.Complete(own.tasks,
            Quests.Of(EWelcomeTask.Return).Where(quest => quest.nReturnType == 0 || quest.nReturnType == own.type));
        Quests.Count(own.tasks, new Deed(DeedKind.Came, 0, 1), DayOf(turn));
        WriteToFriend(turn, TypeOf(own)!.nCallerLoginRewardMail.ElementAtOrDefault(own.days - 1));
    }

    private static bool IsDaily(PlayerReturnItem item) => CSVPlayerReturnQuest.Instance().GetItem(item.csvID)?.nIsDaily == 1;

    private static void Count(Turn turn, Deed deed)
    {
        if (!IsRunning(turn) || deed.Kind == DeedKind.Came)
        {
            return;
        }

        var own = Of(turn);
        if (deed.Kind == DeedKind.Recharged && TypeOf(own) is { nRechargeStep: > 0 } type)
        {
            var before = own.money / type.nRechargeStep;
            own.money = (int)Math.Min(int.MaxValue, own.money + deed.Count);
            for (var step = before; step < own.money / type.nRechargeStep; step++)
            {
                WriteToFriend(turn, type.nCallerRechargeMail);
            }
        }

        var counts = own.tasks.ConvertAll(static item => item.count);
        Quests.Count(own.tasks, deed, DayOf(turn));
        if (deed.Kind == DeedKind.Recharged || !own.tasks.ConvertAll(static item => item.count).SequenceEqual(counts))
        {
            Send(turn);
        }
    }

    private static void Claim(Turn turn, GameEvent request)
    {
        Refusal.Unless(IsRunning(turn), Refusal.NotOpen);
        Quests.Claim(turn, Of(turn).tasks, request.Number(0), DayOf(turn), ERewardSourceType.RST_PLAYER_RETURN);
    }

    private static void Ask(Turn turn, GameEvent request)
    {
        var friend = turn.World.Players.Find(request.Number(0));
        var refusal = !IsRunning(turn) ? (int)EGameEvent.GE_PLAYER_RETURN_AFK_DAYS
            : friend is not { HasCharacter: true } || friend == turn.Player || Of(turn).friend != 0 ? NoSuchFriend
            : Power.Of(turn.Player) < TypeOf(Of(turn))!.nMaxZhanli ? (int)EGameEvent.GE_PLAYER_RETURN_ZHANLI
            : 0;
        Of(turn).asked = refusal == 0 ? friend!.Id : 0;
        turn.Send(ProtocolType.SC_PLAYER_SET_CALLER_QUERY,
            new GameEvent { eventtype = refusal, strparam = [friend?.Face.playername ?? ""] });
    }

    private static void Bind(Turn turn)
    {
        var own = Of(turn);
        Refusal.Unless(IsRunning(turn) && own.friend == 0, Refusal.NotOpen);
        var friend = turn.World.Players.Find(own.asked) ?? throw new Refusal(Refusal.NoSuchPlayer);
        (own.friend, own.asked) = (friend.Id, 0);
        var type = TypeOf(own)!;
        Mails.Send(turn, type.nSelfBindRewardMail);
        WriteToFriend(turn, type.nCallerBindRewardMail);

        // What he would have got so far.
        foreach (var letter in type.nCallerLoginRewardMail.Take(own.days)
            .Concat(Enumerable.Repeat(type.nCallerRechargeMail, own.money / Math.Max(1, type.nRechargeStep))))
        {
            WriteToFriend(turn, letter);
        }

        turn.Send(ProtocolType.SC_PLAYER_RETURN_SET_CALLER, new GameEvent { strparam = [friend.Face.playername ?? ""] });
        Send(turn);
    }

    private static void WriteToFriend(Turn turn, int letter)
    {
        if (letter != 0 && turn.World.Players.Find(Of(turn).friend) is { } friend)
        {
            Mails.Send(turn.For(friend), letter, null, turn.Player.Face.playername ?? "");
        }
    }

    private static void Send(Turn turn)
    {
        var own = turn.Player.Look<Homecoming>();
        if (!IsRunning(turn))
        {
            turn.Send(ProtocolType.SC_PLAYER_RETURN_INFO, new PlayerReturnMsg());
            return;
        }

        var friend = turn.World.Players.Find(own.friend);
        turn.Send(ProtocolType.SC_PLAYER_RETURN_INFO, new PlayerReturnMsg
        {
            returnType = own.type,
            closeDate = (uint)own.closes,
            callerPlayerID = own.friend,
            callerShowCard = friend is null ? 0 : Cards.Shown(friend)?.cardID ?? 0,
            callerName = friend?.Face.playername,
            costMoney = own.money,
            loginDays = own.days,
            returnItems = own.tasks,
            passDays = DayOf(turn),
            avatarInfo = friend?.Face.avatarInfo,
            afkDays = own.away,
        });
    }

    private sealed class Homecoming
    {
        /// <summary>The last day on which the player was here, counted from 1.</summary>
        public int seen;

        /// <summary>A row of CSVPlayerReturnType while he is welcomed back; 0 for none.</summary>
        public int type;
        public int away;
        public long came;
        public long closes;

        /// <summary>Who called him back.</summary>
        public int friend;

        /// <summary>Whom he has named and not yet confirmed.</summary>
        public int asked;
        public int days;
        public int money;
        public List<PlayerReturnItem> tasks = [];
    }
}
