using System.Security.Cryptography;
using System.Text;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>From the first message of a connection to the player in the game, and out again.</summary>
internal static class Login
{
    private const int ClientVersion = 0x4E06AC05;
    private const int MaxUserName = 64;
    private const int LongestLogLine = 200;

    private static readonly TimeSpan _timeToReadThatOneIsBarred = TimeSpan.FromSeconds(1);

    public static void Register(Routes routes)
    {
        routes.On<NCSLogin>(ProtocolType.N_CS_LOGIN, LogIn);
        routes.On<NEnterGame>(ProtocolType.N_ENTER_GAME, Enter);
        routes.On(ProtocolType.CS_LOGOUT, turn => turn.Close());
        routes.On(ProtocolType.CS_HEART_BEAT, _ => { });
        routes.On(ProtocolType.CS_TIME_SYNC, ServerClock.Send);
        routes.On<ClientInfo>(ProtocolType.CS_CLIENT_INFO, LogDevice);
        routes.On(ProtocolType.CS_CHAR_ACTIVE, _ => { });
    }

    public static bool TakesBeforeEntering(ProtocolType id) =>
        id is ProtocolType.N_CS_LOGIN or ProtocolType.N_ENTER_GAME or ProtocolType.CS_LOGOUT or ProtocolType.CS_HEART_BEAT
            or ProtocolType.CS_TIME_SYNC;

    /// <summary>Whether somebody may act as an account of a channel.</summary>
    public static bool MayUse(World world, int channel, string user, string? session) =>
        WhyNot(world, channel, user, session) is null;

    /// <summary>Takes a player whose connection has ended out of the game.</summary>
    public static void Leave(Turn turn)
    {
        // After a second login the player belongs to the newer connection.
        if (turn.Session.Player is not { } player || player.Session != turn.Session)
        {
            return;
        }

        player.Session = null;
        Reserved.Of(player).Int64Data![(int)EReservedData64Type.RDT64_Logout_Time] = turn.Now;
        TellOfLeaving(turn.For(player));
    }

    private static void TellOfLeaving(Turn turn) => turn.World.Routes.Leaving.ForEach(leave => turn.World.Apart(turn, leave));

    /// <summary>
    /// Ends all connections when the server closes. The games aren't sent back to the login, so that after the next start the
    /// players are back where they were.
    /// </summary>
    public static void LeaveAll(Turn turn)
    {
        foreach (var player in turn.World.Players.Online.ToList())
        {
            turn.World.Close(player.Session!);
        }
    }

    /// <summary>A client that sends many bodies that nobody can read is no client of ours.</summary>
    public static void CountBadBody(Turn turn)
    {
        var bodies = turn.Session.BadBodies;
        var now = turn.World.Options.Clock.GetUtcNow();
        bodies.Enqueue(now);
        while (now - bodies.Peek() > TimeSpan.FromMinutes(1))
        {
            bodies.Dequeue();
        }

        if (bodies.Count >= turn.World.Options.Limits.BadBodiesPerMinute)
        {
            turn.Close();
        }
    }

    // For the log: the player only learns that nobody is let in.
    private static string? WhyNot(World world, int channel, string user, string? session) =>
        user.Length is 0 or > MaxUserName ? "the account name is empty or too long"
        : !KnowsTheSecret(world.Options.LoginSecret, session) ? "wrong LOGIN_SECRET"
        : !world.Options.IsLocal && Account.Known(world, channel, user).Look<Account>().developer
            ? "developers' accounts play only on the server's own machine"
        : !world.Options.IsLocal && DemoAccounts.Has(user) && Account.Known(world, channel, user).Look<Account>().players is null
            ? $"the name {user} is kept for the server's own machine"
        : null;

    private static void LogDevice(Turn turn, ClientInfo info)
    {
        var device = $"{info.operatingSystem}, {info.deviceModel}";
        turn.World.Options.LogForStrangers($"{turn} plays on {device[..Math.Min(device.Length, LongestLogLine)]}");
    }

    private static void LogIn(Turn turn, NCSLogin request)
    {
        var options = turn.World.Options;

        if (turn.Session.IsSentAway)
        {
            return;
        }

        // One connection plays one player at a time.
        Leave(turn);
        turn.Session.Player = null;
        if (request.vesionid != ClientVersion)
        {
            turn.Send(ProtocolType.N_SC_VESION_ERROR);
            turn.Close();
            return;
        }

        var user = request.strAID ?? "";
        if ((request.serverid == options.ServerId
            ? WhyNot(turn.World, request.aid, user, request.strSesionID)
            : $"looks for server {request.serverid}, but this is {options.ServerId}") is { } reason)
        {
            options.LogForStrangers($"{turn.Session.Address} isn't let in: {reason}");
            turn.Session.IsSentAway = !KnowsTheSecret(options.LoginSecret, request.strSesionID);
            turn.Send(ProtocolType.N_SC_SERVER_BUSY);
            turn.Close();
            return;
        }

        var account = Account.Of(turn.World, request.aid, user);
        DemoAccounts.Welcome(turn, user, account);
        var player = Account.Player(turn.World, account);
        var barred = account.barredUntil > turn.Now;
        (turn.Session.Expected, turn.Session.IsDeveloper) = (barred ? null : player, account.developer);
        (turn.Session.Channel, turn.Session.User) = (request.aid, user);
        turn.Send(ProtocolType.N_LC_RTL_LOGIN, new NSCLogin
        {
            uid = account.uid,
            aid = request.aid,
            reqid = request.reqid,
            playerid = barred ? 0 : player.Id,
            serverid = options.ServerId,
            strMac = turn.Session.Word,
            accountID = user,
            jsonParam = "{}",
        });
        if (barred)
        {
            turn.World.After(_timeToReadThatOneIsBarred, _ => turn.Close());
        }
    }

    private static void Enter(Turn turn, NEnterGame request)
    {
        var session = turn.Session;
        if (session.Expected is not { } player || request.playerid != player.Id || request.uid != player.Face.uiUID)
        {
            turn.Close();
            return;
        }

        if (player.Session is { } older)
        {
            turn.For(player).Send(ProtocolType.SC_KICK);
            turn.World.Close(older);
            (older.Player, player.Session) = (null, null);
            TellOfLeaving(turn.For(player));
        }

        var entered = turn.As(player);
        Reserved.Of(player).Int64Data![(int)EReservedData64Type.RDT64_EnterGame_Time] = turn.Now;
        SavedTimes.MendPlayer(turn.For(player));
        Daily.Begin(turn.For(player));
        turn.World.Apart(entered, static own => Power.Record(own.Player));
        turn.World.Apart(entered, static own => Orders.Refill(own));
        LoginBlock.Send(entered);
        (session.Expected, session.Player, player.Session) = (null, player, session);
    }

    private static bool KnowsTheSecret(string? secret, string? given) =>
        secret is null
        || CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(given ?? ""));
}
