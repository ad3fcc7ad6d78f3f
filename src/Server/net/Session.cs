using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using Shared;
using ProtocolType = Shared.ProtocolType;

namespace Server;

/// <summary>
/// One client's connection. It cuts frames and hands them to the world's loop, which alone uses the
/// members from Player on; answers wait here until the client takes them.
/// </summary>
internal sealed class Session(Socket socket, string address, SessionLimits limits, TimeProvider clock) : IDisposable
{
    // The report of a battle carries the whole battle.
    private const int LongId = (int)ProtocolType.CS_REAL_BATTLE_INFO;

    private const int WordLength = 32;

    // For the last answers to leave and the client to close first: closing on unread bytes would reset the connection.
    private static readonly TimeSpan _farewell = TimeSpan.FromSeconds(1);

    private readonly CancellationTokenSource _deadline = new(limits.ToLogIn, clock);
    private readonly Lock _gate = new();
    private readonly SemaphoreSlim _filled = new(0);

    // One after the other: otherwise all that a client asks at once would come before everybody else's next question.
    private readonly SemaphoreSlim _turn = new(1);

    private MemoryStream _waiting = new();
    private MemoryStream _leaving = new();
    private volatile bool _closing;
    private long _taken;
    private long _heard = clock.GetTimestamp();

    // What the client has left to log in, since when it uses that up, and its frames that the world hasn't answered yet.
    private TimeSpan _left = limits.ToLogIn;
    private long _since = clock.GetTimestamp();
    private int _unanswered;

    public string Address => address;

    /// <summary>The client's own port.</summary>
    public int Port { get; init; }

    /// <summary>Connections are numbered in the order in which they came.</summary>
    public long Number { get; init; }

    /// <summary>There was no place for it; it is only told so.</summary>
    public bool IsRefused { get; init; }

    /// <summary>Nothing comes any more, though nobody has ended it.</summary>
    public bool IsLost =>
        Volatile.Read(ref _unanswered) == 0 && clock.GetElapsedTime(Volatile.Read(ref _heard)) >= limits.ToBeHeard;

    /// <summary>Nobody has logged in here, and no question waits for the world.</summary>
    public bool OnlyHoldsAPlace => User.Length == 0 && !IsSentAway && Volatile.Read(ref _unanswered) == 0;

    /// <summary>It has given a wrong secret, or made way for another one, and has no second try.</summary>
    public bool IsSentAway { get; set; }

    /// <summary>The client is gone, and the world has been told.</summary>
    public bool HasLeft { get; set; }

    /// <summary>Bytes of the frames that were handed to the world.</summary>
    public long Taken => Volatile.Read(ref _taken);

    /// <summary>Bytes of the frames that were sent, or wait to be.</summary>
    public long Given { get; private set; }

    public Player? Player
    {
        get;
        set
        {
            field = value;
            Prolong();
        }
    }

    /// <summary>The account that has logged in, and its edition's distribution channel.</summary>
    public string User { get; set; } = "";
    public int Channel { get; set; }

    /// <summary>Told to the client at the login: whoever shows it at a web address is this session's player.</summary>
    public string Word { get; } = RandomNumberGenerator.GetHexString(WordLength);

    /// <summary>The account that has logged in may give commands.</summary>
    public bool IsDeveloper { get; set; }

    /// <summary>The login that was answered and waits for the client to enter the game, for which it has its time again.</summary>
    public Player? Expected
    {
        get;
        set
        {
            field = value;
            _left = limits.ToLogIn;
        }
    }

    /// <summary>When the client sent bad bodies, newest last.</summary>
    public Queue<DateTimeOffset> BadBodies { get; } = [];

    /// <summary>
    /// A frame begins to wait for the world, after the one before it: until that has answered, no client uses up its time to
    /// log in.
    /// </summary>
    public async ValueTask NoteQuestion()
    {
        await _turn.WaitAsync();
        lock (_gate)
        {
            if (_unanswered++ == 0 && Player is null && !_closing)
            {
                _left -= clock.GetElapsedTime(_since);
                _deadline.CancelAfter(Timeout.InfiniteTimeSpan);
            }
        }
    }

    public void NoteAnswer()
    {
        lock (_gate)
        {
            if (--_unanswered == 0 && Player is null && !_closing)
            {
                _since = clock.GetTimestamp();
                _deadline.CancelAfter(_left > TimeSpan.Zero ? _left : TimeSpan.Zero);
            }
        }

        _turn.Release();
    }

    public bool IsKnownBy(string? word) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(Word), Encoding.UTF8.GetBytes(word ?? ""));

    /// <summary>Cuts frames until the client leaves or breaks the rules, and tells why it ended.</summary>
    public async Task<string> Receive(Func<Session, int, byte[], ValueTask> handle)
    {
        var input = new byte[ushort.MaxValue];
        var filledTo = 0;
        var allowance = (double)limits.FrameBurst;
        var last = clock.GetTimestamp();
        while (true)
        {
            var read = await ReadSoon(input.AsMemory(filledTo));
            if (read <= 0)
            {
                return _closing ? "was sent away" : read < 0 ? "silent for too long" : "left";
            }

            if (_closing)
            {
                continue;
            }

            Volatile.Write(ref _heard, clock.GetTimestamp());
            filledTo += read;
            var start = 0;
            while (FrameCodec.Peek(input.AsSpan(start, filledTo - start), out var length, out var id) is var state
                && state != FrameState.Incomplete)
            {
                if (state == FrameState.Broken
                    || length - FrameCodec.HeaderLength > (id == LongId ? FrameCodec.MaxBodyLength : limits.BodyLength))
                {
                    return "sent a frame of a wrong length";
                }

                var now = clock.GetTimestamp();
                allowance = Math.Min(limits.FrameBurst,
                    allowance + (clock.GetElapsedTime(last, now).TotalSeconds * limits.FramesPerSecond)) - 1;
                last = now;
                if (allowance < 0)
                {
                    return "sent too many frames";
                }

                await handle(this, id, input.AsSpan(start + FrameCodec.HeaderLength, length - FrameCodec.HeaderLength).ToArray());
                start += length;
                Interlocked.Add(ref _taken, length);
                Prolong();
            }

            input.AsSpan(start, filledTo - start).CopyTo(input);
            filledTo -= start;
        }
    }

    /// <summary>Puts a frame behind those that wait; a client that lets too much pile up is dropped.</summary>
    public void Send(byte[] frame)
    {
        lock (_gate)
        {
            if (_closing)
            {
                return;
            }

            _waiting.Write(frame);
            Given += frame.Length;
            if (_waiting.Length > limits.OutputLength)
            {
                socket.Close();
            }
            else if (_waiting.Length == frame.Length)
            {
                _filled.Release();
            }
        }
    }

    /// <summary>Tells it that there is no place, and ends it.</summary>
    public void Refuse()
    {
        Send(FrameCodec.Encode((int)ProtocolType.N_SC_SERVER_BUSY, 0, []));
        Close();
    }

    /// <summary>Ends the connection once everything that waits has left.</summary>
    public void Close()
    {
        lock (_gate)
        {
            if (_closing)
            {
                return;
            }

            _closing = true;
            _deadline.CancelAfter(_farewell);
        }

        _filled.Release();
    }

    /// <summary>Sends what waits, until the session closes.</summary>
    public async Task Write(TimeSpan delay)
    {
        while (true)
        {
            await _filled.WaitAsync();
            if (delay > TimeSpan.Zero)
            {
                await Task.Delay(delay);
            }

            bool last;
            lock (_gate)
            {
                (_waiting, _leaving) = (_leaving, _waiting);
                last = _closing;
            }

            for (var bytes = _leaving.GetBuffer().AsMemory(0, (int)_leaving.Length); bytes.Length > 0;)
            {
                bytes = bytes[await socket.SendAsync(bytes, _deadline.Token)..];
            }

            _leaving.SetLength(0);
            if (last)
            {
                socket.Shutdown(SocketShutdown.Send);
                return;
            }
        }
    }

    public void Dispose()
    {
        Close();
        socket.Dispose();
        _deadline.Dispose();
    }

    // Only a player in the game earns more time.
    private void Prolong()
    {
        lock (_gate)
        {
            if (Player is not null && !_closing)
            {
                _deadline.CancelAfter(IsDeveloper ? limits.DevelopersSilence : limits.Silence);
            }
        }
    }

    // Less than 0 when nothing came in time.
    private async Task<int> ReadSoon(Memory<byte> target)
    {
        try
        {
            return await socket.ReceiveAsync(target, _deadline.Token);
        }
        catch (OperationCanceledException)
        {
            return -1;
        }
    }
}
