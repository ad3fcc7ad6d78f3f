using System.Diagnostics;
using System.Net;
using Engine;

namespace Client;

/// <summary>
/// Keeps step with a server in the same process, so that an answer comes in the next frame however busy the machine is.
/// </summary>
public partial class NetConnector
{
    /// <summary>
    /// Given the connection's own port and the bytes sent on it: how many the server has sent back once it has dealt with them,
    /// or null while some are still on their way.
    /// </summary>
    public delegate long? Settle(int port, long sent);

    private const int SpinsBeforeSleeping = 100;

    private static readonly TimeSpan _longestCatchingUp = TimeSpan.FromMinutes(5);

    private int _ownPort;
    private long _sentOnLine;
    private long _receivedOnLine;

    /// <summary>Returns when the server has answered all that was asked, over the web too, and the answers lie ready.</summary>
    /// <param name="hasLeft">Given the connection's own port: whether the server knows that it is closed.</param>
    public static void CatchUp(NetConnector? connector, Settle settle, Predicate<int> hasLeft)
    {
        long begun = Stopwatch.GetTimestamp();
        long? answered = null;
        for (var spin = default(SpinWait); WebCall.AnyUnderWay || connector?.IsBehind(settle, hasLeft, ref answered) == true;
            spin.SpinOnce(SpinsBeforeSleeping))
        {
            if (Stopwatch.GetElapsedTime(begun) > _longestCatchingUp)
            {
                throw new TimeoutException("The server doesn't answer.");
            }
        }

        connector?.m_kReciever?.HandOnWhatHasCome();
    }

    private bool IsBehind(Settle settle, Predicate<int> hasLeft, ref long? answered)
    {
        if (!m_bConnect)
        {
            return !hasLeft(_ownPort);
        }

        if (m_kReciever?.HasRoom(ReadPiece) == false)
        {
            return false;
        }

        answered ??= settle(_ownPort, _sentOnLine);
        return answered is null || Volatile.Read(ref _receivedOnLine) < answered;
    }

    private void BeginCounting(EndPoint own) => (_ownPort, _sentOnLine, _receivedOnLine) = (((IPEndPoint)own).Port, 0, 0);
}
