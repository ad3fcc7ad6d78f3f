using System.Globalization;
using Engine;

namespace Client;

/// <summary>Counts the traffic for the developers' overlay.</summary>
public partial class NetConnector
{
    private const float SecondSampleTime = 1;
    private const float MinuteSampleTime = 60;

    private int m_nRecTotalBytes;
    private int m_nSendTotalBytes;

    private int m_nRecPrelogByteSecond;
    private int m_nSendPrelogByteSecond;
    private int m_nRecBytePerSecond;
    private int m_nSendBytePerSecond;
    private float m_fPrelogTime;
    private string m_strSecondLog = "";

    private int m_nRecPrelogByteMinute;
    private int m_nSendPrelogByteMinute;
    private int m_nRecBytePerMinute;
    private int m_nSendBytePerMinute;
    private float m_fPrelogTimeMinute;
    private string m_strMinuteLog = "";

    private string _traffic = "";
    private int _trafficBytes = -1;

    private void rateLog()
    {
        // This runs every frame, so the text is only written when something has changed.
        bool sampled = updateSecondLog() | updateMinuteLog();
        if (sampled || _trafficBytes != m_nRecTotalBytes + m_nSendTotalBytes)
        {
            _trafficBytes = m_nRecTotalBytes + m_nSendTotalBytes;
            _traffic = $"{m_strSecondLog}\n{m_strMinuteLog}\ntotal recieve: {KB(m_nRecTotalBytes)}KB\ntotal send: {KB(m_nSendTotalBytes)}KB";
        }

        DebugOutput.Instance().MiniLog(_traffic);
    }

    private bool updateSecondLog()
    {
        if (!secondSample())
        {
            return false;
        }

        m_strSecondLog = $"recieve:{KB(m_nRecBytePerSecond)}KB/s\nsend:{KB(m_nSendBytePerSecond)}KB/s";
        return true;
    }

    private bool updateMinuteLog()
    {
        if (!minuteSample())
        {
            return false;
        }

        m_strMinuteLog = $"recieve:{KB(m_nRecBytePerMinute)}KB/m\nsend:{KB(m_nSendBytePerMinute)}KB/m";
        return true;
    }

    /// <summary>Answers whether a sample was due.</summary>
    private bool secondSample()
    {
        if (m_fPrelogTime > FrameTime.RealNow - SecondSampleTime)
        {
            return false;
        }

        // The reading thread goes on counting meanwhile.
        (int received, int sent) = (m_nRecTotalBytes, m_nSendTotalBytes);
        (m_nRecBytePerSecond, m_nSendBytePerSecond) = (received - m_nRecPrelogByteSecond, sent - m_nSendPrelogByteSecond);
        (m_nRecPrelogByteSecond, m_nSendPrelogByteSecond, m_fPrelogTime) = (received, sent, FrameTime.RealNow);
        return true;
    }

    /// <summary>Answers whether a sample was due.</summary>
    private bool minuteSample()
    {
        if (m_fPrelogTimeMinute > FrameTime.RealNow - MinuteSampleTime)
        {
            return false;
        }

        (int received, int sent) = (m_nRecTotalBytes, m_nSendTotalBytes);
        (m_nRecBytePerMinute, m_nSendBytePerMinute) = (received - m_nRecPrelogByteMinute, sent - m_nSendPrelogByteMinute);
        (m_nRecPrelogByteMinute, m_nSendPrelogByteMinute, m_fPrelogTimeMinute) = (received, sent, FrameTime.RealNow);
        return true;
    }

    private static string KB(int bytes) => (bytes / 1024f).ToString(CultureInfo.CurrentCulture);
}
