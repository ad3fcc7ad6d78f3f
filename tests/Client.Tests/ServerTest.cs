using Server;
using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests;

/// <summary>The client's network against the real server, in one process.</summary>
public abstract class ServerTest : ClientTest
{
    private const int Version = 0x4E06AC05;

    private NSCLogin? _reply;
    private SCDataUser? _user;

    protected ServerTest()
    {
        Game.InitNetModule();
        MessageDispatcher dispatcher = MessageDispatcher.Instance();
        dispatcher.RegeditMsgFunc((int)ProtocolType.N_LC_RTL_LOGIN, (_, body) => NetReciever.Deserialize(body, out _reply));
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_USER, (_, body) => _user = NetReciever.DeserializeResetPosition<SCDataUser>(body, true));
    }

    public override void Dispose()
    {
        Game.m_kConnector!.Disconnect();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    protected Host Start()
    {
        Host host = new(new ServerOptions { GamePort = 0, WebPort = 0, Seed = 1, Bots = 0, Log = static _ => { } });
        Game.ParseServerInfo($$$"""{"ServerGroupList":{"Array":[{"GroupID":1,"GameServer":[{"ID":1}],"CMMServer":[{"IP":"127.0.0.1","Port":{{{host.GamePort}}},"State":1}]}]},"ServerNames":{"1":"Here"}}""");
        SYSServerSystem.Instance().GetNewConnectList();
        SYSServerSystem.Instance().SetSelectConnectInfo("1");
        return host;
    }

    /// <summary>Logs in the demo account.</summary>
    protected void Enter()
    {
        (_reply, _user) = (null, null);
        Assert.True(SYSServerSystem.Instance().ConnectServer());
        Ask();
        Assert.True(Within(5, () => _reply != null), "no reply to the login");
        Game.GetNetMsgSender()!.Send(new NEnterGame { uid = _reply!.uid, playerid = _reply.playerid }, ProtocolType.N_ENTER_GAME);
        Assert.True(Within(5, () => _user != null), "no user data");
    }

    protected void Ask() => Game.GetNetMsgSender()!.Send(new NCSLogin { serverid = 1, vesionid = Version, strAID = "demo" }, ProtocolType.N_CS_LOGIN);
}
