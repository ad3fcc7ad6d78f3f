using System.Collections.Concurrent;
using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.game;

public sealed class LoginTests
{
    // What the game waits for before it shows the city.
    private static readonly ProtocolType[] _needed =
    [
        ProtocolType.SC_SOLDIRES, ProtocolType.SC_TROOPS, ProtocolType.SC_DATALEVELS, ProtocolType.SC_DATA_MYASSETS,
        ProtocolType.SC_DATA_MYTASKS, ProtocolType.SC_ADVENTURE_ARCHIVE, ProtocolType.SC_RES_PRODUCE_SYNC_STAT,
        ProtocolType.SC_TUITU_REWARD_ASSET, ProtocolType.SC_POSITION_ASSET_INFO,
    ];

    [Fact]
    public void ANewPlayerMakesACharacterAndEntersTheCity()
    {
        using var host = TestHost.Start();
        using var client = GameClient.Enter(host, "new");

        Assert.Equal(-1, client.Read<SCDataUser>(client.Received[^1].Body).avatarmodel);
        Assert.Empty(_needed.Except(client.Received.Select(message => message.Id)));
        Assert.Equal((int)EGameEvent.GE_ServerTime, client.Read<GameEvent>(client.Received[1].Body).eventtype);

        foreach (var name in new[]
        {
            "a b", "\u200B\u200B\u200B", "\u3164\u3164", "de\u00ADmo", "D\u0435mo", "Dem\u1D0F",
            "System", "\u0405\u0423\u0405\u0422\u0415\u041C", "\uFF27\uFF2D", "g.m.1",
        })
        {
            client.Send(ProtocolType.CS_CREATE_CHAR, new CSCreateChar { avatar = 2, name = name });
            client.Wait(EGameEvent.GE_InvalidName);
        }

        foreach (var name in new[] { "demo", "\uFF24\uFF45\uFF4D\uFF4F" })
        {
            client.Send(ProtocolType.CS_CREATE_CHAR, new CSCreateChar { avatar = 2, name = name });
            Assert.Equal((int)ECreateCharResult.CCR_NameAlreadyExisted,
                client.Wait<SCCreateCharResult>(ProtocolType.SC_CREATE_CHAR_RESULT).result);
        }

        client.Send(ProtocolType.CS_CREATE_CHAR, new CSCreateChar { avatar = 2, name = " Ferryman " });
        Assert.Equal((int)ECreateCharResult.CCR_OK, client.Wait<SCCreateCharResult>(ProtocolType.SC_CREATE_CHAR_RESULT).result);

        var user = client.Wait<SCDataUser>(ProtocolType.SC_USER);
        Assert.Equal(("Ferryman", 2, client.PlayerId), (user.playername, user.avatarmodel, user.uiPlayerID));
        client.Wait(ProtocolType.SC_MAIL_BASE_INFO);
    }

    [Fact]
    public void TheLoginBlockComesWholeInItsOrderAndFitsTheClientsBuffer()
    {
        using var host = TestHost.Start();
        using var demo = GameClient.Enter(host, "demo");
        int[][] steps =
        [
            [1001], [700], [33, 34, 22, 123], [14, 757, 83, 84, 89, 87, 1992, 1982, 1985, 12, 665, 666, 10082],
            [67, 13, 10112, 13004], [18, 10602, 42, 36, 300, 20, 404, 501, 505, 902, 903, 905, 63, 39, 48, 90, 1988],
            [457, 458, 461, 467, 550, 957, 991, 59], [9],
        ];
        var block = steps.SelectMany(step => step).ToArray();
        int[] after = [10015, 10019, 350, 464, 45, 44, 481, 560, 712, 201, 1177, 11000, 10301, 10303];

        Assert.Empty(block.Except(demo.Received.Select(message => (int)message.Id)));
        Assert.Equal(block.Select(StepOf), demo.Received.Select(message => (int)message.Id).Intersect(block).Select(StepOf));
        Assert.NotEmpty(demo.Last<SCGiftPackgeAsset>(ProtocolType.SC_GIFT_PACKAGE).giftItems!);
        demo.CatchUp();
        Assert.Empty(after.Except(demo.Received.Skip(block.Length).Select(message => (int)message.Id)));
        Assert.InRange(demo.Received.Sum(message => message.Body.Length + FrameCodec.HeaderLength), 0, 256 * 1024);
        Assert.Equal(Streets.Capital, demo.Last<SCPositionAsset>(ProtocolType.SC_POSITION_ASSET_INFO).iMapID);

        int StepOf(int id) => Array.FindIndex(steps, step => step.Contains(id));
    }

    [Theory]
    [InlineData(850, 851)]
    [InlineData(253, 201)]
    [InlineData(738, 712)]
    [InlineData(1951, 1952)]
    [InlineData(1954, 1955)]
    [InlineData(875, 876)]
    [InlineData(35, 34)]
    [InlineData(10016, 10017)]
    [InlineData(401, 404)]
    [InlineData(870, 871)]
    public void WhatTheGameAsksByItselfIsAnswered(int request, int answer)
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var early = GameClient.Enter(host, "early");
        early.CatchUp();

        early.Send((ProtocolType)request);

        early.Wait((ProtocolType)answer);
    }

    [Fact]
    public void AFeatureThatFailsIsLeftOutAndBarsNobody()
    {
        var faults = new List<string>();
        using var host = TestHost.Start(options => options with
        {
            Bots = 0,
            Fault = faults.Add,
            Feature = static routes =>
            {
                routes.AtStart(Fail);
                routes.AtLogin(LoginStep.Things, Fail);
                routes.EachDay(Fail);
                routes.AtLeaving(Fail);
                routes.OnDeed(static (turn, deed) =>
                {
                    if (deed.Kind == DeedKind.Came)
                    {
                        Fail(turn);
                    }
                });
            },
        });
        using var early = GameClient.Enter(host, "early");
        early.CatchUp();

        Assert.Equal(4, faults.Count);
        Assert.Empty(_needed.Except(early.Received.Select(message => message.Id)));
        host.As(early, static turn => Assert.Equal(0, Assets.Of(turn.Player).nJade));

        using var again = GameClient.Enter(host, "early");
        Assert.Equal(ProtocolType.SC_KICK, early.ReadToEnd()[^1]);

        static void Fail(Turn turn)
        {
            Assets.Of(turn.Player).nJade = 7;
            throw new InvalidOperationException("As a feature may.");
        }
    }

    [Fact]
    public void ASecondLoginTakesThePlaceOfTheFirst()
    {
        using var host = TestHost.Start();
        using var first = GameClient.Enter(host, "demo");
        using var second = GameClient.Enter(host, "demo");

        Assert.Equal(ProtocolType.SC_KICK, first.ReadToEnd()[^1]);
        second.Send(ProtocolType.CS_TIME_SYNC);
        second.Wait(EGameEvent.GE_ServerTime);
    }

    [Fact]
    public void WhoMayNotPlayIsToldSoAndLeft()
    {
        ConcurrentQueue<string> log = [];
        using var host = TestHost.Start(options => options with { Log = log.Enqueue });
        using var barred = new GameClient(host.GamePort);
        Assert.Equal(0, barred.LogIn("barred").playerid);
        Assert.Single(barred.ReadToEnd());

        Assert.Equal([ProtocolType.N_SC_VESION_ERROR], Try(new NCSLogin { serverid = 1, vesionid = 1, strAID = "demo" }));
        Assert.Equal([ProtocolType.N_SC_SERVER_BUSY], Try(new NCSLogin { serverid = 2, vesionid = 0x4E06AC05, strAID = "demo" }));
        Assert.Contains(log, static line => line.EndsWith("looks for server 2, but this is 1", StringComparison.Ordinal));

        using var forger = new GameClient(host.GamePort);
        var reply = forger.LogIn("new");
        forger.Send(ProtocolType.N_ENTER_GAME, new NEnterGame { uid = reply.uid, playerid = reply.playerid - 1 });
        Assert.Single(forger.ReadToEnd());

        List<ProtocolType> Try(NCSLogin request)
        {
            using var client = new GameClient(host.GamePort);
            client.Send(ProtocolType.N_CS_LOGIN, request);
            return client.ReadToEnd();
        }
    }
}
