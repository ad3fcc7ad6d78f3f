using Engine;
using Shared;

namespace Client;

/// <summary>Collects the received bytes, cuts them into frames on the main thread and hands each on for dispatch.</summary>
public class NetReciever
{
    private static readonly velmorSerializer m_kSerializer = new();

    public readonly object m_kLock = new();
    private readonly NetBuffer m_kBuffer = new();
    private readonly Queue<(float Came, Stream Body, int Id)> _late = new();

    /// <summary>How many bytes may be handed on in this frame; null: all that come.</summary>
    private int? _due;

    /// <summary>Answers are handed on this many seconds late, in their order. Routes imitate a slow line with it.</summary>
    public static float Lag { get; set; }

    public static velmorSerializer Serializer => m_kSerializer;

    private int ToHandOn => Math.Min(_due ?? int.MaxValue, m_kBuffer.m_nBytes);

    public void Update()
    {
        GetMessage();
        while (_late.TryPeek(out var next) && next.Came + Lag <= FrameTime.RealNow)
        {
            _late.Dequeue();
            ProcessMsg(next.Body, next.Id);
        }
    }

    /// <summary>
    /// What comes from now on waits for the next such call. Without that the machine's pace would decide whether an answer still
    /// comes in the frame that has asked.
    /// </summary>
    public void HandOnWhatHasCome()
    {
        lock (m_kLock)
        {
            _due = m_kBuffer.m_nBytes;
        }
    }

    public bool HasRoom(int size)
    {
        lock (m_kLock)
        {
            return m_kBuffer.m_nBytes + size <= m_kBuffer.m_bytes.Length;
        }
    }

    /// <summary>Appends received bytes; called on the socket's thread.</summary>
    public void CopyBuffer(NetBuffer kResBuffer) => CopyBuffer(kResBuffer.m_bytes, kResBuffer.m_nBytes);

    public void CopyBuffer(byte[] btArray, int nSize)
    {
        lock (m_kLock)
        {
            if (!HasRoom(nSize))
            {
                EngineLog.Info("Reciever Buffer Full!");
                return;
            }

            Buffer.BlockCopy(btArray, 0, m_kBuffer.m_bytes, m_kBuffer.m_nBytes, nSize);
            m_kBuffer.m_nBytes += nSize;
        }
    }

    /// <summary>What a slow line still holds back doesn't come any more once it is closed.</summary>
    public void ForgetLate() => _late.Clear();

    /// <summary>Drops the first half of a frame whose second half was lost with its connection.</summary>
    public void ForgetIncompleteFrame()
    {
        lock (m_kLock)
        {
            int end = 0;
            while (FrameCodec.Peek(m_kBuffer.m_bytes.AsSpan(end, m_kBuffer.m_nBytes - end), out int length, out _)
                == FrameState.Complete)
            {
                end += length;
            }

            m_kBuffer.m_nBytes = end;
        }
    }

    public void ParseBytes()
    {
        int position = 0;
        while (position < ToHandOn)
        {
            int rest = ToHandOn - position;
            switch (FrameCodec.Peek(m_kBuffer.m_bytes.AsSpan(position, rest), out int length, out int id))
            {
                case FrameState.Broken:
                    EngineLog.Error(
                        $"Received a frame of length {length}, which is shorter than its header; {rest} bytes dropped");
                    m_kBuffer.m_nBytes = 0;
                    return;
                case FrameState.Incomplete:
                    KeepFrom(position);
                    return;
                default:
                    MemoryStream body = new(m_kBuffer.m_bytes, position + FrameCodec.HeaderLength,
                        length - FrameCodec.HeaderLength, false);
                    position += length;
                    if (Lag > 0 || _late.Count > 0)
                    {
                        _late.Enqueue((FrameTime.RealNow, new MemoryStream(body.ToArray()), id));
                    }
                    else
                    {
                        ProcessMsg(body, id);
                    }

                    break;
            }
        }

        KeepFrom(position);
    }

    public void ProcessMsg(Stream kStream, int eType)
    {
        try
        {
            MessageDispatcher.Instance().ProcessMsg(eType, kStream);
        }
        catch (Exception failure)
        {
            EngineLog.Error($"Msgtype:{eType} error:{failure}");
        }
    }

    public static void Deserialize<T>(Stream kStream, out T? protoObj) where T : class =>
        protoObj = m_kSerializer.Deserialize(kStream, null, typeof(T)) as T;

    /// <summary>Reads a body as a record; a handler that may not be the first to read it starts again at its beginning.</summary>
    public static T? DeserializeResetPosition<T>(Stream kStream, bool resetPosition) where T : class
    {
        if (resetPosition)
        {
            kStream.Position = 0;
        }

        Deserialize(kStream, out T? record);
        return record;
    }

    public void LogBin(int iIndex, int nMsgSize)
    {
        EngineLog.Info($"Msg Detail Length{nMsgSize}");
        EngineLog.Info("Msg Detail " + string.Concat(m_kBuffer.m_bytes[iIndex..(nMsgSize + 1)].Select(part => $" {part:X2}")));
    }

    private void KeepFrom(int position)
    {
        m_kBuffer.m_nBytes = Math.Max(0, m_kBuffer.m_nBytes - position);
        Buffer.BlockCopy(m_kBuffer.m_bytes, position, m_kBuffer.m_bytes, 0, m_kBuffer.m_nBytes);
        _due -= position;
    }

    private void GetMessage()
    {
        if (m_kBuffer.m_nBytes == 0)
        {
            return;
        }

        lock (m_kLock)
        {
            ParseBytes();
        }
    }
}
