using System.Globalization;
using System.Net.Sockets;
using System.Text.Json;
using Engine;

namespace Client;

/// <summary>Sends the engine's log to the developers' log server, one GELF datagram a message.</summary>
public static class GrayLogUtil
{
    private const int Port = 12201;

    // The fields keep the order in which the log server's dashboards list them.
    public struct GELF
    {
        public string version;
        public string host;
        public string device_model;
        public string short_message;
        public string full_message;
        public string project_name;
        public string pid;
        public int level;
    }

    private static readonly JsonSerializerOptions _fields = new() { IncludeFields = true };

    public static bool BCanSend { get; set; }

    public static void EnableGrayLog() => EngineLog.Logged += HandleLog;

    public static void DisableGrayLog() => EngineLog.Logged -= HandleLog;

    public static void HandleLog(string logString, string stackTrace, LogKind type)
    {
        if (!BCanSend || !UT_IniConfigSystem.Instance().Get("Developer", "LogServer", out string server))
        {
            return;
        }

        GELF record = new()
        {
            version = "1.1",
            host = Device.Name,
            device_model = Device.Model,
            short_message = logString,
            full_message = stackTrace,
            project_name = "mirra1",
            pid = PlayerData.Instance().GetPlayerID().ToString(CultureInfo.InvariantCulture),
            level = Severity(type),
        };
        try
        {
            using UdpClient client = new(AddressFamily.InterNetwork);
            client.Send(JsonSerializer.SerializeToUtf8Bytes(record, _fields), server, Port);
        }
        catch (SocketException)
        {
            // Logging the failure would only make the next datagram fail.
        }
    }

    public static int Severity(LogKind type) => type switch
    {
        LogKind.Error => 3,
        LogKind.Warning => 4,
        LogKind.Log => 6,
        LogKind.Exception => 5,
        _ => 1,
    };
}
