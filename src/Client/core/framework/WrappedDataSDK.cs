using System.Globalization;
using Engine;

namespace TVG.Game;

/// <summary>Reports each step of the boot with its outcome and duration.</summary>
public static class WrappedDataSDK
{
    private const int BootStep = 1;
    private static float _startTime;

    private static float SinceStart => FrameTime.Now - _startTime;

    public static void Tick() => _startTime = FrameTime.Now;

    public static void StartGame(bool success, int errorcode, string? info)
    {
        string root = Device.PersistentFolder;
        int end = root.IndexOf("/Android/data", StringComparison.Ordinal);
        object? free = IGame.Instance()?.GetNativeOs()?.GetFreeSize(end < 0 ? root : root[..end]);
        Send(EClientDetailLogType.StartGame, success, $"{free}|{errorcode}|{info}", FrameTime.Now);
    }

    public static void ExtractBuildInAssets(bool success, int errorCode, string? info) =>
        Send(EClientDetailLogType.ExtractAssets, success, WithMessage(errorCode, info), SinceStart);

    public static void InitSdk() => Send(EClientDetailLogType.InitSdk, true, "", SinceStart);

    public static void GetServerInfo(bool success) => Send(EClientDetailLogType.GetServerList, success, "", SinceStart);

    public static void CheckVersion(bool success) => Send(EClientDetailLogType.CheckVersion, success, "", SinceStart);

    public static void GetAnnouncement(bool success) => Send(EClientDetailLogType.DownloadAnnouncement, success, "", SinceStart);

    public static void DownloadListFile(bool success, string fileName, int errorCode) =>
        Send(EClientDetailLogType.DownloadUabList, success, $"{errorCode},{fileName}", SinceStart);

    public static void DownloadUabFiles(bool success, string fileName, int errorCode) =>
        Send(EClientDetailLogType.DownloadUab, success, $"{errorCode},{fileName}", SinceStart);

    public static void InitSystem(bool success, int errorCode, string? errorMsg) =>
        Send(EClientDetailLogType.InitSystem, success, WithMessage(errorCode, errorMsg), SinceStart);

    public static void SwitchCdn(string preUrl) => Send(EClientDetailLogType.SwitchCdn, true, preUrl, 0);

    public static void SdkLogin(bool success, DateTime loginBeginTime) =>
        Send(EClientDetailLogType.Login, success, "", (float)(DateTime.Now - loginBeginTime).TotalSeconds);

    public static void EnterGame(bool success, float startTime, int errorCode, string? errorMsg) =>
        Send(EClientDetailLogType.EnterGame, success, WithMessage(errorCode, errorMsg), FrameTime.RealNow - startTime);

    public static void ConfirmToDownload() => Send(EClientDetailLogType.ConfirmToDownload, true, "", 0);

    public static void DownloadingUabs(long sizeInByte) =>
        Send(EClientDetailLogType.DownloadingUabs, true, sizeInByte.ToString(CultureInfo.InvariantCulture), SinceStart);

    public static void SendGameBehaviour(int behaviourType, string content) => Send(behaviourType, content);

    public static void Send(EClientDetailLogType detailLogType, bool success, string extendedInfo, float costTime) =>
        Send(BootStep,
            string.Create(CultureInfo.InvariantCulture, $"{(int)detailLogType}|{(success ? 1 : 0)}|{extendedInfo}|{costTime}"));

    public static void Send(int logType, string content)
    {
        IGame? game = IGame.Instance();
        DataSDK.Send(new Dictionary<string, object>
        {
            ["stat_type"] = logType,
            ["platform"] = game?.GetSdkBase()?.Data.ChannelType ?? 0,
            ["uid"] = game?.UID ?? 0,
            ["pid"] = ConfigSystem.Instance().GetInt(ConfigSystem.ConfigType.Account_PID),
            ["svrid"] = ConfigSystem.Instance().GetInt(ConfigSystem.ConfigType.Account_GameServerID),
            ["time"] = DateTime.Now.ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture),
            ["device_info"] = DataSDK.DeviceInfo,
            ["state_info"] = content,
            ["ver"] = game?.Data?.BuildInVersion ?? 0,
        });
    }

    private static string WithMessage(int errorCode, string? message) =>
        string.IsNullOrEmpty(message) ? $"{errorCode}" : $"{errorCode}|{message}";
}
