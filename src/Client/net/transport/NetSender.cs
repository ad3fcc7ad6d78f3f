using System.Text;
using Engine;
using Shared;

namespace Client;

/// <summary>Turns records into frames and has them written.</summary>
public class NetSender
{
    private NetConnector? m_kConnector;

    /// <summary>Other systems borrow it to keep records in files.</summary>
    public velmorSerializer m_kSerializer { get; } = new();

    /// <summary>How often the server was asked for its time, which it answers even when nothing else comes.</summary>
    internal int TimesAsked { get; private set; }

    public void SetConnector(NetConnector rConnector) => m_kConnector = rConnector;

    /// <summary>Messages leave at once, so none waits for a frame.</summary>
    public void Update()
    {
    }

    public void Send(object? kObj, ProtocolType eType) => Send(kObj, (int)eType);

    /// <summary>Sends a record under an id; without a record only the header goes out.</summary>
    public void Send(object? kObj, int eType)
    {
        if (m_kConnector is null || !m_kConnector.IsConnected())
        {
            return;
        }

        ReadOnlySpan<byte> body = kObj is null ? [] : m_kSerializer.Serialize(kObj);
        if (body.Length > FrameCodec.MaxBodyLength)
        {
            EngineLog.Error($"Message {eType} is too long to be sent: {body.Length} bytes");
            return;
        }

        byte[] frame = FrameCodec.Encode(eType, (uint)(Game.Instance()?.m_iUID ?? 0), body);
        m_kConnector.Send(frame, frame.Length);
        TimesAsked += eType == (int)ProtocolType.CS_TIME_SYNC ? 1 : 0;
    }

    public void Send(string strMsg)
    {
        byte[] text = Encoding.Default.GetBytes(strMsg);
        m_kConnector?.Send(text, text.Length);
    }
}
