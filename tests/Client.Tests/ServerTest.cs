using Client.Tests.net;
using Server;

namespace Client.Tests;

/// <summary>The client's network against the real server, in one process.</summary>
public abstract class ServerTest : ClientTest
{
    private const string Account = "demo";

    private Host? _host;

    protected ServerTest() => Game.InitNetModule();

    protected Host Start()
    {
        _host = LocalLogin.StartServer(Errors);
        LocalLogin.Choose(Game, _host);
        return _host;
    }

    protected void Enter() => LocalLogin.Enter(Game, _host!, Account, Within);

    protected void Ask() => LocalLogin.Ask(Game, Account);
}
