/*
 * Measures two ways in which news reaches the client's code: frames from a server socket, and
 * broadcasts within the client. Dispatch connects a NetConnector to a listener on the loopback
 * address, sends it a block of frames and calls the receiver's Update until the registered handler
 * has counted them. Broadcast adds many listeners to one message and times sending it to them. The
 * connection and the listeners are taken down after their measures.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Client;
using Engine;
using Shared;
using velmorprotocol;
using ProtocolType = Shared.ProtocolType;

namespace Benchmarks;

/// <summary>
/// What comes from the server: over a socket, cut into frames, read as records and handed to the client's systems.
/// </summary>
internal static class Network
{
    private const int Frames = 20000;
    private const int Listeners = 100;

    public static void Run()
    {
        DebugEx.SetLogLevel(0);
        Dispatch();
        Broadcast();
    }

    private static void Dispatch()
    {
        using TcpListener listener = new(IPAddress.Loopback, 0);
        listener.Start();
        NetConnector connector = new();
        NetReciever receiver = new();
        connector.SetReciever(receiver);
        connector.ConnectHost("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port);
        using Socket server = listener.AcceptSocket();

        // The handler adds the number of entries in intparam, which is one for the frame built
        // below, so the count equals the frames handled.
        var handled = 0;
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_GAME_EVENT, (_, body) =>
        {
            NetReciever.Deserialize(body, out GameEvent? told);
            handled += told!.intparam!.Count;
        });
        var frame = FrameCodec.Encode((int)ProtocolType.SC_GAME_EVENT, 0,
            new velmorSerializer().Serialize(new GameEvent { eventtype = 5, intparam = [7], strparam = ["a short text"] }));
        // The block is built before the timing starts, so encoding isn't part of the result.
        byte[] second = [.. Enumerable.Repeat(frame, Frames).SelectMany(static f => f)];
        Measure.Time($"{Frames:N0} frames received and handled", 1000, () =>
        {
            handled = 0;
            // Send can block once the socket's buffers are full, and they empty only as this
            // thread reads. Sending from here would leave both sides waiting.
            new Thread(() => server.Send(second)).Start();
            while (handled < Frames)
            {
                receiver.Update();
            }
        }, 20);
        connector.Disconnect();
    }

    private static void Broadcast()
    {
        // Each listener is the Hear method of its own Screen, so no two of the hundred delegates
        // are the same.
        for (var i = 0; i < Listeners; i++)
        {
            // Screens listen with their own methods.
            MessageHelper.AddListener<int>(MessageName.MN_SETSERVERTIME, new SceneObject("screen").Add<Screen>().Hear);
        }

        const int Rounds = 1000;
        var watch = new Stopwatch();
        var best = double.MaxValue;
        for (var i = 0; i < 50; i++)
        {
            watch.Restart();
            for (var n = 0; n < Rounds; n++)
            {
                MessageHelper.Broadcast(MessageName.MN_SETSERVERTIME, 1);
            }

            // Keeps the fastest of 50 runs, which is the one least disturbed by other work. A run
            // of 4,000 µs for 1,000 broadcasts gives 4 µs for one.
            best = Math.Min(best, watch.Elapsed.TotalMicroseconds / Rounds);
        }

        Measure.Print($"a broadcast to {Listeners} listeners", best, 5, "µs");
        Measure.Garbage("its garbage", 0, static () => MessageHelper.Broadcast(MessageName.MN_SETSERVERTIME, 1));
        // Comes last, because the garbage measure above still needs the listeners.
        MessageHelper.Exit();
    }

    private sealed class Screen : Component
    {
        public int Heard { get; private set; }

        public void Hear(int number) => Heard += number;
    }
}
