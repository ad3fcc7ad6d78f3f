using Engine;
using Server;
using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.net;

/// <summary>The client's network against the real server.</summary>
public sealed class LoginTests : ClientTest
{
    private const int Version = 0x4E06AC05;

    private NSCLogin? _reply;
    private SCDataUser? _user;

    public LoginTests()
    {
        Game.InitNetModule();
        MessageDispatcher dispatcher = MessageDispatcher.Instance();
        dispatcher.RegeditMsgFunc((int)ProtocolType.N_LC_RTL_LOGIN, (_, body) => NetReciever.Deserialize(body, out _reply));
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_USER, (_, body) => NetReciever.Deserialize(body, out _user));
    }

    [Fact]
    public void LogsInLosesTheServerAndComesBack()
    {
        Host host = Start();
        Enter();
        host.Dispose();
        Assert.True(Within(5, () => Game._resetRequested));
        Assert.False(SYSServerSystem.Instance().ConnectServer());

        Game._resetRequested = false;
        using Host second = Start();
        Enter();
        Game.Disconnect();

        // Gone between the question and its answer.
        Assert.True(SYSServerSystem.Instance().ConnectServer());
        Ask();
        Game.m_kConnector!.Disconnect();
        _reply = null;
        Enter();
        Assert.False(Game._resetRequested);
    }

    public override void Dispose()
    {
        Game.m_kConnector!.Disconnect();
        base.Dispose();
    }

    private Host Start()
    {
        Host host = new(new ServerOptions { GamePort = 0, WebPort = 0, Seed = 1, Bots = 0, Log = static _ => { } });
        Game.ParseServerInfo($$$"""{"ServerGroupList":{"Array":[{"GroupID":1,"GameServer":[{"ID":1}],"CMMServer":[{"IP":"127.0.0.1","Port":{{{host.GamePort}}},"State":1}]}]},"ServerNames":{"1":"Here"}}""");
        SYSServerSystem.Instance().GetNewConnectList();
        SYSServerSystem.Instance().SetSelectConnectInfo("1");
        return host;
    }

    private void Enter()
    {
        (_reply, _user) = (null, null);
        Assert.True(SYSServerSystem.Instance().ConnectServer());
        Ask();
        Assert.True(Within(5, () => _reply != null), "no reply to the login");
        Game.GetNetMsgSender()!.Send(new NEnterGame { uid = _reply!.uid, playerid = _reply.playerid }, ProtocolType.N_ENTER_GAME);
        Assert.True(Within(5, () => _user != null), "no user data");
    }

    private void Ask() => Game.GetNetMsgSender()!.Send(new NCSLogin { serverid = 1, vesionid = Version, strAID = "demo" }, ProtocolType.N_CS_LOGIN);
}
