using System.Collections;
using System.Globalization;
using System.Text.Json.Nodes;
using Engine;

namespace TVG.Game;

/// <summary>The steps that ask the web entrance and the platform SDK, before any game server is known.</summary>
public partial class GameInitializer
{
    protected const int WebTimeout = 10;

    public virtual IEnumerator InitSdk()
    {
        _sdk!.InitSdk();
        if (_sdk.Data.IsSdkInited)
        {
            WrappedDataSDK.InitSdk();
        }

        yield break;
    }

    public virtual IEnumerator GetServerInfo()
    {
        State = CLIENT_INIT_STATE.GetServerInfo;
        var game = IGame.Instance()!;
        var body = new JsonObject
        {
            ["channeltype"] = _sdk!.Data.ChannelType,
            ["version"] = game.Data!.GameVersion.VersionString,
            ["os"] = ((int)Device.Platform).ToString(CultureInfo.InvariantCulture),
            ["pkg"] = game.Data.BuildInVersion,
            ["release"] = "true",
        };
        if (game.DebugEnvSelect > 0)
        {
            body["mode"] = game.DebugEnvSelect;
        }

        using var request = new HttpRequest(game.Data.EntranceUrl ?? "", HttpRequest.RequestMethod.POST,
            body.ToJsonString(), WebTimeout);
        yield return request.Send();
        var known = request.Success && game.ParseServerInfo(request.Text!);
        if (!known)
        {
            ErrorState = CLIENT_INIT_ERROR_STATE.FailedToAccessEntrance;
        }

        WrappedDataSDK.GetServerInfo(known);
    }

    public virtual IEnumerator GetAnnouncement()
    {
        State = CLIENT_INIT_STATE.GetAnnouncement;
        var data = IGame.Instance()!.Data!;
        using var request = new HttpRequest(data.AnnouncementUrl ?? "", HttpRequest.RequestMethod.GET, null, WebTimeout);
        yield return request.Send();
        if (request.Success)
        {
            data.AnnouncementContent = request.Text;
        }

        WrappedDataSDK.GetAnnouncement(request.Success);
    }

    public virtual IEnumerator CheckVersion()
    {
        State = CLIENT_INIT_STATE.CheckVersion;
        var data = IGame.Instance()!.Data!;
        Log.LogDebug("version uri: " + data.MajorVersionUrl);
        using var request = new HttpRequest(data.MajorVersionUrl, HttpRequest.RequestMethod.GET, null, WebTimeout);
        yield return request.Send();
        if (request.Success && ReadVersion(request.Text) is { } version)
        {
            data.ServerVersion = version;
            Log.LogDebug($"{data.GameVersion} -> {data.ServerVersion}");
            ErrorState = Compare(data.GameVersion, data.ServerVersion);
        }
        else
        {
            ErrorState = CLIENT_INIT_ERROR_STATE.FailedToAccessV;
        }

        if (ErrorState != CLIENT_INIT_ERROR_STATE.None)
        {
            WrappedDataSDK.CheckVersion(false);
            yield break;
        }

        if (data.MinorForceVersionUpdate)
        {
            Log.LogDebug("Check Version Success, but need Minor Version Update");
            ErrorState = CLIENT_INIT_ERROR_STATE.MinorVersionOld;
        }

        WrappedDataSDK.CheckVersion(true);
    }

    public virtual IEnumerator LoginSdkAccount()
    {
        State = CLIENT_INIT_STATE.LoginSdkAccount;
        if (_sdk!.Data.IsSdkLogined)
        {
            yield break;
        }

        _sdk.ShowLoginView();
        while (!_sdk.Data.IsSdkLogined)
        {
            yield return null;
        }
    }

    public virtual IEnumerator QueryAccountStatus()
    {
        State = CLIENT_INIT_STATE.QueryAccount;
        yield break;
    }

    private static GameVersion? ReadVersion(string? text)
    {
        try
        {
            return new GameVersion(text);
        }
        catch (Exception failure) when (failure is FormatException or OverflowException)
        {
            return null;
        }
    }

    private CLIENT_INIT_ERROR_STATE Compare(GameVersion client, GameVersion server)
    {
        if (client < server)
        {
            return _sdk!.ShouldUseDefaultUpgradingDialog() ? CLIENT_INIT_ERROR_STATE.VersionOld : CLIENT_INIT_ERROR_STATE.None;
        }

        return !(client > server) ? CLIENT_INIT_ERROR_STATE.None
            : server.VersionCode != 0 ? CLIENT_INIT_ERROR_STATE.VersionNew
            : CLIENT_INIT_ERROR_STATE.ZeroVersionInV;
    }
}
