using System.Globalization;
using Engine;

namespace Client;

/// <summary>Counts the traffic for the developers' overlay.</summary>
public partial class NetConnector
{
    private int m_nRecTotalBytes;
    private int m_nSendTotalBytes;
    private readonly Rate m_kSecond = new(1, "KB/s");
    private readonly Rate m_kMinute = new(60, "KB/m");

    private string _traffic = "";
    private int _trafficBytes = -1;

    private void rateLog()
    {
        // Written anew only when something has changed: this runs every frame.
        bool sampled = m_kSecond.Sample(m_nRecTotalBytes, m_nSendTotalBytes) | m_kMinute.Sample(m_nRecTotalBytes, m_nSendTotalBytes);
        if (sampled || _trafficBytes != m_nRecTotalBytes + m_nSendTotalBytes)
        {
            _trafficBytes = m_nRecTotalBytes + m_nSendTotalBytes;
            _traffic = $"{m_kSecond.Text}\n{m_kMinute.Text}\ntotal recieve: {KB(m_nRecTotalBytes)}KB\ntotal send: {KB(m_nSendTotalBytes)}KB";
        }

        DebugOutput.Instance().MiniLog(_traffic);
    }

    private static string KB(int bytes) => (bytes / 1024f).ToString(CultureInfo.CurrentCulture);

    /// <summary>What came and went since the last sample.</summary>
    private sealed class Rate(float seconds, string unit)
    {
        private float _lastTime;
        private int _lastReceived;
        private int _lastSent;

        public string Text { get; private set; } = "";

        public bool Sample(int received, int sent)
        {
            if (_lastTime > FrameTime.RealNow - seconds)
            {
                return false;
            }

            Text = $"recieve:{KB(received - _lastReceived)}{unit}\nsend:{KB(sent - _lastSent)}{unit}";
            (_lastReceived, _lastSent, _lastTime) = (received, sent, FrameTime.RealNow);
            return true;
        }
    }
}
