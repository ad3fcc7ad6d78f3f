using System.Buffers;
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.net;

public sealed class HostileClientTests
{
    private static readonly velmorSerializer _serializer = new();

    private static byte[] Login => FrameCodec.Encode((int)ProtocolType.N_CS_LOGIN, 0,
        _serializer.Serialize(new NCSLogin { serverid = 1, vesionid = 0x4E06AC05, strAID = "new" }));

    public static TheoryData<string, byte[]> Attacks => new()
    {
        { "a length shorter than the header", [0, 9, 0, 0, 0, 0] },
        { "a body beyond the limit", [0xFF, 0xFF, 0, 0, 0, 7, .. new byte[0xFFF9]] },
        { "bodies that nobody can read", [.. Enumerable.Repeat(FrameCodec.Encode((int)ProtocolType.N_CS_LOGIN, 0, [0x08]), 30)
            .SelectMany(frame => frame)] },
        { "a flood", [.. Enumerable.Repeat(FrameCodec.Encode((int)ProtocolType.CS_HEART_BEAT, 0, []), 1000)
            .SelectMany(frame => frame)] },
        { "a flood behind a login", [.. Login,
            .. Enumerable.Repeat(FrameCodec.Encode((int)ProtocolType.CS_TIME_SYNC, 0, []), 1000).SelectMany(frame => frame)] },
    };

    [Theory]
    [MemberData(nameof(Attacks))]
    public void IsClosedAndHarmsNobodyElse(string attack, byte[] bytes)
    {
        using var host = TestHost.Start(options => options with { Bots = 0, Limits = new SessionLimits() });
        using var honest = GameClient.Enter(host, "demo");
        using var hostile = new GameClient(host.GamePort);

        hostile.SendBytes(bytes);

        hostile.ReadToEnd();
        honest.Send(ProtocolType.CS_TIME_SYNC);
        Assert.True(honest.Wait(EGameEvent.GE_ServerTime) is not null, attack);
    }

    [Fact]
    public void OneThatNeverLogsInIsClosed()
    {
        using var host = TestHost.Start(options =>
            options with { Bots = 0, Limits = options.Limits with { ToLogIn = TimeSpan.FromMilliseconds(100) } });
        using var silent = new GameClient(host.GamePort);

        Assert.Empty(silent.ReadToEnd());
    }

    [Fact]
    public void OneThatWaitsForABusyServerGetsIn()
    {
        var toLogIn = TimeSpan.FromSeconds(2);
        using var host = TestHost.Start(options => options with { Bots = 0, Limits = options.Limits with { ToLogIn = toLogIn } });
        using var working = new ManualResetEventSlim();
        var work = Task.Run(() => host.World.Ask(_ =>
        {
            working.Set();
            Thread.Sleep(toLogIn * 1.2);
        }), TestContext.Current.CancellationToken);
        working.Wait(TestContext.Current.CancellationToken);

        using var patient = GameClient.Enter(host, "early");

        Assert.True(work.IsCompleted);
    }

    [Fact]
    public void OneThatWasSentAwayIsNotHeardAndGivesUpItsPlace()
    {
        using var host = TestHost.Start(options =>
            options with { Bots = 0, Limits = options.Limits with { SessionsPerAddress = 1 } });
        using var stubborn = GameClient.Enter(host, "early");
        stubborn.Send(ProtocolType.CS_LOGOUT);
        stubborn.ReadToEnd();

        stubborn.Send(ProtocolType.CS_FINISH_GUIDE, new CSFinishGuide { eGuideType = 3 });

        using var next = EnterSoon(host, "early");
        Assert.Equal(0, next.Last<SCDataGuide>(ProtocolType.SC_DATA_GUIDE).nGuideData & (1 << 3));
    }

    [Fact]
    public void OneThatNeverReadsIsDroppedAndHoldsNobodyUp()
    {
        using var host = TestHost.Start();
        using var honest = GameClient.Enter(host, "demo");
        using var deaf = GameClient.Enter(host, "early");
        deaf.Send(ProtocolType.CS_MOVE, new CSMove { mapid = 3 });
        var ranking = FrameCodec.Encode((int)ProtocolType.CS_TOPLIST_QUERY, 0,
            _serializer.Serialize(new GameEvent { intparam = [(int)ERankType.ERT_Zhanli] }));

        deaf.SendBytes([.. Enumerable.Repeat(ranking, 3000).SelectMany(frame => frame)]);

        Assert.Equal([deaf.PlayerId], honest.Wait<SCViewPlayerRemoveList>(ProtocolType.SC_PLAYERVIEW_REMOVE).playerid!);
    }

    [Fact]
    public void WildNumbersInAnyRequestAreRefusedWithoutAFaultOrAnUnsavedChange()
    {
        var faults = new ConcurrentQueue<string>();
        var unsaved = new HashSet<string>();
        using var host = TestHost.Start(options => options with
        {
            Bots = 12,
            Log = faults.Enqueue,
            Limits = options.Limits with { FrameBurst = 100_000, BadBodiesPerMinute = 100_000 },
        });
        using var wild = GameClient.Enter(host, "demo");
        var routes = new Routes();
        Features.Register(routes);
        var random = new Random(1);
        int[] numbers = [int.MinValue, -1, 0, 1, 2, 3, 5, 31, 32, 99, 101, int.MaxValue];

        foreach (var id in routes.Ids.Cast<ProtocolType>().Where(id => !Server.Login.TakesBeforeEntering(id)))
        {
            for (var attempt = 0; attempt < 60; attempt++)
            {
                // Where two classes share an id, the first field tells them apart.
                var body = routes.Find((int)id)!.Body is { } classOf ? Fill(classOf(attempt % 2 == 0 ? [] : [8, 1])) : null;
                wild.Send(id, body);
            }

            wild.Send(ProtocolType.CS_REQ_GUILD_WAR_STAGE);
            wild.Wait(ProtocolType.SC_NOTIFY_GUILD_WAR_STAGE);
            host.World.Ask(_ =>
                unsaved.UnionWith(Unsaved(host.World.Documents).Select(part => $"{id} or one before it changed {part}")));
        }

        wild.Send(ProtocolType.CS_LOGOUT);
        wild.ReadToEnd();
        Assert.Empty(faults.Where(line => line.Contains("Exception", StringComparison.Ordinal)).Distinct());
        Assert.Empty(unsaved);

        object? Fill(Type type)
        {
            if (type.IsPrimitive)
            {
                return type == typeof(int) ? random.One(numbers)
                    : type == typeof(float) ? random.One([float.NaN, 1e30f, -1f, 0.5f])
                    : Activator.CreateInstance(type);
            }

            if (type == typeof(string) || type.IsArray)
            {
                return type.IsArray ? null : random.One(["", "[ff0000]x", "Ru", new string('z', 900)]);
            }

            var made = Activator.CreateInstance(type)!;
            for (var count = made is IList ? random.Next(4) : 0; count > 0; count--)
            {
                ((IList)made).Add(Fill(type.GenericTypeArguments[0]) ?? Array.Empty<byte>());
            }

            foreach (var field in type.GetFields())
            {
                field.SetValue(made, Fill(field.FieldType));
            }

            return made;
        }
    }

    [Fact]
    public void TooManyAreTurnedAway()
    {
        using var host = TestHost.Start(options =>
            options with { Bots = 0, Limits = options.Limits with { SessionsPerAddress = 1 } });
        using var first = GameClient.Enter(host, "demo");
        using var second = new GameClient(host.GamePort);

        Assert.Equal([ProtocolType.N_SC_SERVER_BUSY], second.ReadToEnd());
    }

    /// <summary>Otherwise a stranger with a few more addresses could hold all places.</summary>
    [Fact]
    public void WhoOnlyHoldsAPlaceMakesWayForAPlayer()
    {
        using var host = TestHost.Start(options =>
            options with { Bots = 0, Limits = options.Limits with { Sessions = 2 } });
        using var first = new GameClient(host.GamePort);
        first.Send(ProtocolType.CS_TIME_SYNC);
        first.Wait(EGameEvent.GE_ServerTime);
        using var second = new GameClient(host.GamePort);

        using var early = GameClient.Enter(host, "early");
        Assert.Equal(ProtocolType.N_SC_SERVER_BUSY, first.ReadToEnd()[^1]);
        using var demo = GameClient.Enter(host, "demo");
        Assert.Equal([ProtocolType.N_SC_SERVER_BUSY], second.ReadToEnd());

        // Nobody who plays makes way.
        using var third = new GameClient(host.GamePort);
        Assert.Equal([ProtocolType.N_SC_SERVER_BUSY], third.ReadToEnd());
        early.CatchUp();
        demo.CatchUp();
    }

    [Fact]
    public void WhoComesAgainAndAgainPushesNobodyOut()
    {
        using var host = TestHost.Start(options =>
            options with { Bots = 0, Limits = options.Limits with { Sessions = 1, SessionsPerAddress = 2 } });
        using var first = new GameClient(host.GamePort);
        using var second = new GameClient(host.GamePort);
        Assert.Equal([ProtocolType.N_SC_SERVER_BUSY], first.ReadToEnd());

        using var third = new GameClient(host.GamePort);

        Assert.Equal([ProtocolType.N_SC_SERVER_BUSY], third.ReadToEnd());
        second.LogIn("early");
    }

    /// <summary>The server learns of it late, and his old connection would keep him out until then.</summary>
    [Fact]
    public void WhoHasLostHisLineComesBack()
    {
        var toBeHeard = TimeSpan.FromSeconds(1);
        using var host = TestHost.Start(options =>
            options with { Bots = 0, Limits = options.Limits with { SessionsPerAddress = 1, ToBeHeard = toBeHeard } });
        using var lost = GameClient.Enter(host, "rival");

        Thread.Sleep(toBeHeard * 1.5);

        using var back = GameClient.Enter(host, "rival");
        Assert.Contains(ProtocolType.SC_KICK, lost.ReadToEnd());
    }

    /// <summary>A flat's friends have one address, and so has everybody behind a proxy.</summary>
    [Fact]
    public void AnOperatorSaysHowManyPlayFromOneAddress()
    {
        var folder = Directory.CreateTempSubdirectory("flat").FullName;
        using (var server = new ServerProcess(folder, "--each-address", "6"))
        {
            List<GameClient> friends =
                [.. Enumerable.Range(0, 6).Select(number => GameClient.Enter(server.Port, $"friend{number}"))];
            using var seventh = new GameClient(server.Port);
            Assert.Equal([ProtocolType.N_SC_SERVER_BUSY], seventh.ReadToEnd());
            friends.ForEach(static friend => friend.Dispose());
        }

        Directory.Delete(folder, recursive: true);
    }

    /// <summary>What was changed though it was only asked for to be read: such a change is gone after a restart.</summary>
    private static IEnumerable<string> Unsaved(Documents documents)
    {
        var buffer = new ArrayBufferWriter<byte>();
        return from document in Held<Document>(documents, "_documents")
               from part in Held<DocumentPart>(document, "_parts")
               where part.Change(buffer) is not null
               select $"{document.Key} {part.Name}";

        static IEnumerable<T> Held<T>(object owner, string field) =>
            ((IDictionary)owner.GetType().GetField(field,
                BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(owner)!).Values.Cast<T>();
    }

    private static GameClient EnterSoon(Host host, string user)
    {
        for (var attempt = 0; ; attempt++)
        {
            try
            {
                return GameClient.Enter(host, user);
            }
            catch (Exception busy) when (attempt < 600 && busy is InvalidOperationException or System.Net.Sockets.SocketException)
            {
                Thread.Sleep(100);
            }
        }
    }
}
