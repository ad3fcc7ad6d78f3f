using System.Net.Sockets;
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

    private readonly long opened = clock.GetTimestamp();
    private readonly Lock gate = new();
    private readonly SemaphoreSlim filled = new(0);
    private MemoryStream waiting = new();
    private MemoryStream leaving = new();
    private bool closing;

    public string Address => address;

    public Player? Player { get; set; }

    /// <summary>The login that was answered and waits for the client to enter the game.</summary>
    public Player? Expected { get; set; }

    /// <summary>When the client has last sent a bad body, newest last.</summary>
    public Queue<DateTimeOffset> BadBodies { get; } = [];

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
                return read < 0 ? "silent for too long" : "left";
            }

            filledTo += read;
            var start = 0;
            while (FrameCodec.Peek(input.AsSpan(start, filledTo - start), out var length, out var id) is var state && state != FrameState.Incomplete)
            {
                if (state == FrameState.Broken || length - FrameCodec.HeaderLength > (id == LongId ? FrameCodec.MaxBodyLength : limits.BodyLength))
                {
                    return "sent a frame of a wrong length";
                }

                var now = clock.GetTimestamp();
                allowance = Math.Min(limits.FrameBurst, allowance + (clock.GetElapsedTime(last, now).TotalSeconds * limits.FramesPerSecond)) - 1;
                last = now;
                if (allowance < 0)
                {
                    return "sent too many frames";
                }

                await handle(this, id, input.AsSpan(start + FrameCodec.HeaderLength, length - FrameCodec.HeaderLength).ToArray());
                start += length;
            }

            input.AsSpan(start, filledTo - start).CopyTo(input);
            filledTo -= start;
        }
    }

    /// <summary>Puts a frame behind those that wait; a client that lets too much pile up is dropped.</summary>
    public void Send(byte[] frame)
    {
        lock (gate)
        {
            if (closing)
            {
                return;
            }

            waiting.Write(frame);
            if (waiting.Length > limits.OutputLength)
            {
                socket.Close();
            }
            else if (waiting.Length == frame.Length)
            {
                filled.Release();
            }
        }
    }

    /// <summary>Ends the connection once everything that waits has left.</summary>
    public void Close()
    {
        lock (gate)
        {
            closing = true;
        }

        filled.Release();
    }

    /// <summary>Sends what waits, until the session closes.</summary>
    public async Task Write(TimeSpan delay)
    {
        while (true)
        {
            await filled.WaitAsync();
            if (delay > TimeSpan.Zero)
            {
                await Task.Delay(delay);
            }

            bool last;
            lock (gate)
            {
                (waiting, leaving) = (leaving, waiting);
                last = closing;
            }

            for (var bytes = leaving.GetBuffer().AsMemory(0, (int)leaving.Length); bytes.Length > 0;)
            {
                bytes = bytes[await socket.SendAsync(bytes)..];
            }

            leaving.SetLength(0);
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
    }

    // Less than 0 when nothing came in time.
    private async Task<int> ReadSoon(Memory<byte> target)
    {
        var patience = Player is null ? limits.ToLogIn - clock.GetElapsedTime(opened) : limits.Silence;
        using var silence = new CancellationTokenSource(patience > TimeSpan.Zero ? patience : TimeSpan.Zero, clock);
        try
        {
            return await socket.ReceiveAsync(target, silence.Token);
        }
        catch (OperationCanceledException)
        {
            return -1;
        }
    }
}
