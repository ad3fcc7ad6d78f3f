using System.Collections.Concurrent;
using Engine;
using Server;
using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.net;

/// <summary>Takes a client into the game of a server in this process.</summary>
public static class LocalLogin
{
    public const int ZoneHours = 8;

    private const int Version = 0x4E06AC05;

    /// <summary>The requests for which something was taken.</summary>
    public static ConcurrentQueue<ProtocolType> Paid { get; } = [];

    /// <summary>On the client's own clock.</summary>
    public static Host StartServer(ErrorWatch errors, int bots = 0) => new(new ServerOptions
    {
        GamePort = 0,
        WebPort = 0,
        Seed = 1,
        Bots = bots,
        Tables = ServerTables.Read,
        Clock = Device.Clock,
        ZoneHours = ZoneHours,
        Limits = SessionLimits.InStep,
        Log = line =>
        {
            if (line.StartsWith(ServerOptions.UsageLine, StringComparison.Ordinal))
            {
                errors.Add($"A command was not understood; {line}");
            }
        },
        Fault = errors.Add,
        Paid = id =>
        {
            Paid.Enqueue((ProtocolType)id);
            if (!PaidRequests.All.Contains((ProtocolType)id))
            {
                errors.Add($"{(ProtocolType)id} takes something, and isn't among the {nameof(PaidRequests)}");
            }
        },
    });

    /// <summary>Makes the host the one server that the client knows.</summary>
    public static void Choose(TestGame game, Host host)
    {
        game.Host = host;
        WebCall.Detour = address => new UriBuilder(address) { Port = host.WebPort }.Uri;
        game.ParseServerInfo(
            $$$"""{"ServerGroupList":{"Array":[{"GroupID":1,"GameServer":[{"ID":1}],"CMMServer":[{"IP":"127.0.0.1","Port":{{{host.GamePort}}},"State":1}]}]},"ServerNames":{"1":"Here"}}""");
        SYSServerSystem.Instance().GetNewConnectList();
        SYSServerSystem.Instance().SetSelectConnectInfo("1");
    }

    public static void Ask(TestGame game, string account) =>
        game.GetNetMsgSender()!.Send(new NCSLogin { serverid = 1, vesionid = Version, strAID = account },
            ProtocolType.N_CS_LOGIN);

    public static void Enter(TestGame game, Host host, string account, Func<float, Func<bool>, bool> within)
    {
        Choose(game, host);
        NSCLogin? reply = null;
        SCDataUser? user = null;
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.N_LC_RTL_LOGIN,
            (_, body) => reply = NetReciever.DeserializeResetPosition<NSCLogin>(body, true));
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_USER,
            (_, body) => user = NetReciever.DeserializeResetPosition<SCDataUser>(body, true));
        Assert.True(SYSServerSystem.Instance().ConnectServer());
        Ask(game, account);
        Assert.True(within(5, () => reply is not null), "no reply to the login");

        // Where the player's data listens it has entered by itself, and the server hangs up on a client that enters twice.
        if (!game.IsPlayerEnter)
        {
            game.GetNetMsgSender()!.Send(new NEnterGame { uid = reply!.uid, playerid = reply.playerid },
                ProtocolType.N_ENTER_GAME);
        }

        Assert.True(within(5, () => user is not null), "no user data");
    }
}
