using velmorprotocol;
using Xunit;

namespace Client.Tests.net;

public sealed class ConnectionTests : ClientTest
{
    private const int Message = 300;

    private readonly LoopbackServer _server = new();
    private readonly List<string> _got = [];

    public ConnectionTests()
    {
        Game.InitNetModule();
        MessageDispatcher.Instance().RegeditMsgFunc(Message, (_, body) =>
        {
            byte[] bytes = new byte[body.Length];
            body.ReadExactly(bytes);
            _got.Add(string.Join('.', bytes));
        });
    }

    private NetConnector Connector => Game.m_kConnector!;

    [Fact]
    public void CutsFramesWhereverTheBytesArePartedAndSurvivesGarbage()
    {
        Errors.Expect("shorter than its header");
        Connect();
        byte[] stream =
            [.. LoopbackServer.Frame(Message, 1, 2, 3), .. LoopbackServer.Frame(Message), .. LoopbackServer.Frame(Message, 4)];
        foreach (byte part in stream)
        {
            _server.Send(part);
            Tick(1, 0.001f);
        }

        Assert.True(Within(5, () => _got.Count == 3));
        Assert.Equal(["1.2.3", "", "4"], _got);

        _server.Send(0, 3, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9);
        Assert.True(Within(5, () => Logged("shorter than its header")));
        _server.Send(LoopbackServer.Frame(Message, 5));
        Assert.True(Within(5, () => _got.Count == 4));
        Assert.True(Connector.IsConnected());
    }

    [Fact]
    public void AGameThatKeepsStepHearsNoAnswerInTheFrameThatHasAsked()
    {
        NetReciever receiver = new();
        byte[] answer = LoopbackServer.Frame(Message, 1);
        receiver.CopyBuffer(answer, answer.Length);
        receiver.HandOnWhatHasCome();
        receiver.CopyBuffer(answer, answer.Length);
        receiver.Update();
        receiver.Update();
        Assert.Equal(["1"], _got);

        receiver.HandOnWhatHasCome();
        receiver.Update();
        Assert.Equal(["1", "1"], _got);
    }

    [Fact]
    public void AFloodWaitsUntilTheGameHasTime()
    {
        Connect();
        byte[] frame = LoopbackServer.Frame(Message, new byte[60000]);
        const int Count = 60;
        Thread flood = new(() =>
        {
            for (int i = 0; i < Count; i++)
            {
                _server.Send(frame);
            }
        });
        flood.Start();
        Thread.Sleep(200);
        Assert.True(Within(20, () => _got.Count == Count), $"{_got.Count} frames came");
        Assert.True(flood.Join(60_000));
    }

    [Fact]
    public void ALostConnectionIsReportedAndItsHalfFrameForgotten()
    {
        Errors.Expect("server closed");
        Connect();
        _server.Send(LoopbackServer.Frame(Message, 1)[..7]);
        Tick(3);
        _server.HangUp();
        Assert.True(Within(5, () => Game._resetRequested));
        Assert.False(Connector.IsConnected());
        Connector.Send([1], 1);

        Game._resetRequested = false;
        Connect();
        _server.Send(LoopbackServer.Frame(Message, 2));
        Assert.True(Within(5, () => _got.Count == 1));
        Assert.Equal(["2"], _got);
    }

    [Fact]
    public void ASilentLineIsAskedForTheTimeAndThenCountsAsLost()
    {
        Errors.Expect("server closed");
        var question = LoopbackServer.Frame((int)Shared.ProtocolType.CS_TIME_SYNC);
        Connect();
        Game.m_bLoadingScene = true;
        Tick(30, 1);
        Game.m_bLoadingScene = false;

        // The machine has slept.
        Tick(1, 3600);
        Tick(8, 1);
        Assert.Equal(0, Game.GetNetMsgSender()!.TimesAsked);
        Tick(2, 1);
        Assert.Equal(question, _server.Read(question.Length));

        _server.Send(LoopbackServer.Frame(Message, 1));
        Assert.True(Within(5, () => _got.Count == 1));
        Tick(19, 1);
        Assert.True(Connector.IsConnected());
        Assert.Equal(2, Game.GetNetMsgSender()!.TimesAsked);
        Tick(2, 1);
        Assert.True(Within(5, () => Game._resetRequested));
        Assert.False(Connector.IsConnected());
    }

    [Fact]
    public void TheClientsOwnGoodbyeIsNoLoss()
    {
        Errors.Expect("server closed");
        Connect();
        Connector.Logout();
        _server.HangUp();
        Assert.True(Within(5, () => !Connector.IsConnected()));
        Thread.Sleep(50);
        Assert.False(Game._resetRequested);

        Connect();
        Game.Disconnect();
        Assert.Equal((byte)Shared.ProtocolType.CS_LOGOUT, _server.Read(17)[5]);
        Thread.Sleep(50);
        Tick();
        Assert.False(Game._resetRequested || Connector.IsConnected());

        // The end of the last connection must not disturb the next.
        for (int i = 0; i < 20; i++)
        {
            Connect();
            _server.Send(LoopbackServer.Frame(Message, (byte)i));
            Connector.Disconnect();
        }

        Connect();
        Tick();
        _got.Clear();
        _server.Send(LoopbackServer.Frame(Message, 99));
        Assert.True(Within(5, () => _got.Count > 0));
        Assert.Equal(["99"], _got);
        Assert.True(Connector.IsConnected() && !Game._resetRequested);
    }

    [Fact]
    public void RefusedConnectionsCanBeTriedAgain()
    {
        int port = _server.Port;
        _server.Dispose();
        Assert.False(Connector.ConnectHost("127.0.0.1", port));
        Assert.False(Connector.ConnectHost("", 0));
        Assert.False(Connector.IsConnected());
        using LoopbackServer second = new();
        Assert.True(Connector.ConnectHost("127.0.0.1", second.Port));
    }

    [Fact]
    public void FramesCarryLengthIdAndUser()
    {
        Errors.Expect("too long to be sent");
        Connect();
        Game.m_iUID = 0x01020304;
        Game.GetNetMsgSender()!.Send(new GameEvent { eventtype = 1 }, Message);
        byte[] header = _server.Read(10);
        Assert.Equal([0, 0, 1, 44, 1, 2, 3, 4], [.. header[2..]]);
        _server.Read(header[1] - 10);

        // After five silent seconds the client shows that it is still there.
        Game.GetNetMsgSender()!.Send(new GameEvent { strparam = [new string('x', 70000)] }, Message);
        Tick(11, 0.5f);
        Assert.Equal([0, 10, 0, 0, 0, 17, 1, 2, 3, 4], _server.Read(10));
    }

    public override void Dispose()
    {
        Connector.Disconnect();
        _server.Dispose();
        base.Dispose();
    }

    private void Connect()
    {
        Assert.True(Connector.ConnectHost("127.0.0.1", _server.Port));
        _server.Accept();
    }

    private bool Logged(string text)
    {
        lock (Logs)
        {
            return Logs.Exists(l => l.Contains(text));
        }
    }
}
