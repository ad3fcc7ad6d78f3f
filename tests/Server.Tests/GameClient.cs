using System.Net.Sockets;
using Shared;
using velmorprotocol;
using Xunit;
using ProtocolType = Shared.ProtocolType;

namespace Server.Tests;

/// <summary>The other end of the wire: logs in, sends, and waits for answers.</summary>
internal sealed class GameClient : IDisposable
{
    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(60);

    // For one awaited message, however much else keeps coming.
    private static readonly TimeSpan _longestWait = TimeSpan.FromMinutes(3);

    private readonly velmorSerializer _serializer = new();
    private readonly Socket _socket = new(SocketType.Stream, System.Net.Sockets.ProtocolType.Tcp)
    {
        ReceiveTimeout = (int)_patience.TotalMilliseconds,
        NoDelay = true,
    };
    private readonly byte[] _input = new byte[ushort.MaxValue];
    private int _filled;

    public GameClient(int port) => _socket.Connect("127.0.0.1", port);

    /// <summary>What came while something else was awaited, by message id.</summary>
    public List<(ProtocolType Id, byte[] Body)> Received { get; } = [];

    public int PlayerId { get; private set; }

    /// <summary>What the server has given this login to show at its web addresses.</summary>
    public string Word { get; private set; } = "";

    /// <summary>Logs in and enters the game; everything up to the user record is in Received.</summary>
    public static GameClient Enter(Host host, string user, int channel = 0) => Enter(host.GamePort, user, channel);

    public static GameClient Enter(int port, string user, int channel = 0)
    {
        var client = new GameClient(port);
        var reply = client.LogIn(user, channel);
        client.PlayerId = reply.playerid;
        client.Send(ProtocolType.N_ENTER_GAME, new NEnterGame { uid = reply.uid, playerid = reply.playerid });
        client.Wait(ProtocolType.SC_USER);
        return client;
    }

    public NSCLogin LogIn(string user, int channel = 0)
    {
        Send(ProtocolType.N_CS_LOGIN, new NCSLogin { serverid = 1, vesionid = 0x4E06AC05, strAID = user, aid = channel });
        var reply = Wait<NSCLogin>(ProtocolType.N_LC_RTL_LOGIN);
        Word = reply.strMac ?? "";
        return reply;
    }

    public void Send(ProtocolType id, object? record = null) =>
        SendBytes(FrameCodec.Encode((int)id, 0, record is null ? [] : _serializer.Serialize(record)));

    public void Send(ProtocolType id, params int[] numbers) => Send(id, new GameEvent { intparam = [.. numbers] });

    /// <summary>Types a developer's command.</summary>
    public void Command(string text) => Send(ProtocolType.GM_CS_REQ_CMD, new GMClientUpdateRequest { strparam = [text] });

    public void SendBytes(byte[] bytes) => _socket.Send(bytes);

    public T Wait<T>(ProtocolType id)
        where T : class => Read<T>(Wait(id));

    /// <summary>Waits for an event of the server, though not for ever: there is always some news.</summary>
    public GameEvent Wait(EGameEvent type)
    {
        var wait = new Wanted($"{type}");
        while (true)
        {
            if (Read<GameEvent>(Wait(ProtocolType.SC_GAME_EVENT, wait)) is var told && told.eventtype == (int)type)
            {
                return told;
            }
        }
    }

    /// <summary>Waits for news of a reward, in whichever form the game shows it.</summary>
    public ERewardType WaitForReward()
    {
        var wait = new Wanted("a reward");
        while (Next(wait) is { } message)
        {
            if (KindOf(message) is { } kind)
            {
                return kind;
            }
        }

        throw new InvalidOperationException("The connection ended before a reward came.");
    }

    /// <summary>How many rewards it was told of so far.</summary>
    public int CountRewards() => Received.Count(message => KindOf(message) is not null);

    private ERewardType? KindOf((ProtocolType Id, byte[] Body) message) => message.Id switch
    {
        ProtocolType.SC_NORMAL_REWARD_INFO => (ERewardType)Read<SCNormalRewardInfo>(message.Body).goods![0].goodType,
        ProtocolType.SC_GAME_EVENT when Read<GameEvent>(message.Body) is { eventtype: (int)EGameEvent.GE_AssetAddInfo } told =>
            (ERewardType)told.intparam![0],
        _ => null,
    };

    /// <summary>Waits for a refusal, and gives the key of its reason.</summary>
    public string Refusal() => Wait(EGameEvent.GE_PopMessageBox).strparam![0];

    public byte[] Wait(ProtocolType id) => Wait(id, new Wanted($"{id}"));

    public T Read<T>(byte[] body)
        where T : class => (T)_serializer.Deserialize(typeof(T), new ProtoReader(body));

    /// <summary>The newest message of a kind among those that have come.</summary>
    public T Last<T>(ProtocolType id)
        where T : class => Read<T>(Received.Last(message => message.Id == id).Body);

    /// <summary>Returns when everything has come that the server had to say so far.</summary>
    public void CatchUp()
    {
        Send(ProtocolType.CS_TOPLIST_SHOW_REWARD);
        Wait(ProtocolType.SC_TOPLIST_SHOW_REWARD);
    }

    /// <summary>Reads to the end of the connection.</summary>
    public List<ProtocolType> ReadToEnd()
    {
        var wait = new Wanted("the end of the connection");
        while (Next(wait) is not null)
        {
        }

        return [.. Received.Select(message => message.Id)];
    }

    /// <summary>Drops the connection, and returns once the world has noticed.</summary>
    public void Vanish(Host host)
    {
        Dispose();
        Assert.True(SpinWait.SpinUntil(IsGone, _patience), "The world still waits for a player whose connection has ended.");

        bool IsGone()
        {
            var isGone = false;
            host.World.Ask(_ => isGone = host.World.Players.Find(PlayerId)!.Session is null);
            return isGone;
        }
    }

    public void Dispose() => _socket.Dispose();

    private byte[] Wait(ProtocolType id, Wanted wanted)
    {
        while (Next(wanted) is { } message)
        {
            if (message.Id == id)
            {
                return message.Body;
            }
        }

        throw new InvalidOperationException($"The connection ended before {wanted.Name} came.");
    }

    private (ProtocolType Id, byte[] Body)? Next(Wanted wanted)
    {
        if (DateTime.UtcNow > wanted.Until)
        {
            var refusal = Received.Where(static message => message.Id == ProtocolType.SC_GAME_EVENT)
                .Select(message => Read<GameEvent>(message.Body))
                .LastOrDefault(static told => told.eventtype == (int)EGameEvent.GE_PopMessageBox)?.strparam?.FirstOrDefault();
            throw new TimeoutException(
                $"{wanted.Name} didn't come in {_longestWait}. The last refusal: {refusal}. The last that came: {string.Join(", ", Received.TakeLast(5).Select(static message => message.Id))}");
        }

        int length, id;
        while (FrameCodec.Peek(_input.AsSpan(0, _filled), out length, out id) == FrameState.Incomplete)
        {
            int read;
            try
            {
                read = _socket.Receive(_input.AsSpan(_filled));
            }
            catch (SocketException broken) when (broken.SocketErrorCode == SocketError.ConnectionReset)
            {
                read = 0;
            }
            catch (SocketException slow) when (slow.SocketErrorCode is SocketError.TimedOut or SocketError.WouldBlock)
            {
                throw new TimeoutException(
                    $"The server said nothing for {_patience} while a test waited for {wanted.Name}.", slow);
            }

            if (read == 0)
            {
                return null;
            }

            _filled += read;
        }

        var message = ((ProtocolType)id, _input.AsSpan(FrameCodec.HeaderLength, length - FrameCodec.HeaderLength).ToArray());
        _input.AsSpan(length, _filled - length).CopyTo(_input);
        _filled -= length;
        Received.Add(message);
        return message;
    }

    private sealed record Wanted(string Name)
    {
        public DateTime Until { get; } = DateTime.UtcNow + _longestWait;
    }
}
