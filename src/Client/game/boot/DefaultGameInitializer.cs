using System.Collections;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Client;
using Engine;
using Shared;

namespace TVG.Game;

/// <summary>The game's own boot: which steps run, in which order, and how it asks its entrance.</summary>
[ClosedToScripts]
public class DefaultGameInitializer(SystemInitializer sysInit, SdkInterfaceBase? sdk) : GameInitializer(sysInit, sdk)
{
    internal const string MarkerName = "_tsbz_";
    private const string ControllerPage = "MirraVM/controller.php";

    private static readonly int[] _extractingPlatforms = [8, 11, 18, 19, 20];

    internal static string MarkerPath => Path.Combine(Device.PersistentFolder, MarkerName);

    public override void CreateInitQueue()
    {
        var data = IGame.Instance()!.Data!;
        _initQueue = new();
        checkDebugMode(_initQueue);
        if (ShouldUnpack(data))
        {
            _initQueue.Enqueue(new(UnpackBuildInAssets, true));
        }

        _initQueue.Enqueue(new(InitSdk, false));
        _initQueue.Enqueue(new(GetServerInfo, true));
        _initQueue.Enqueue(new(GetAnnouncement, false));
        _initQueue.Enqueue(new(LoginSdkAccount, true));
        if (data.BatchDownload)
        {
            _initQueue.Enqueue(new(QueryAccountStatus, true));
        }

        if (data.UpdateUab)
        {
            _initQueue.Enqueue(new(CheckVersion, true));
        }

        _initQueue.Enqueue(new(DownloadHotBytesList, true));
        _initQueue.Enqueue(new(DownloadHotBytes, true));
        _initQueue.Enqueue(new(InitSystem, true));
    }

    /// <summary>A marker file, which only the makers can write, turns the makers' own devices into developer devices.</summary>
    public void checkDebugMode(Queue<InitMethodMember> queue)
    {
        Log.LogDebug("checkDebugMode-----");
        if (File.Exists(MarkerPath) && isDebugMode(File.ReadAllText(MarkerPath)))
        {
            SYSServerSystem.Instance().BeConnectLan = true;
            GrayLogUtil.BCanSend = true;
            queue.Enqueue(new(selectEnvironment, true));
        }
        else
        {
            queue.Enqueue(new(CheckIntranet, false));
        }
    }

    public bool isDebugMode(string text)
    {
        // The key and the text to find stand in the settings, which no step has read yet.
        UT_IniConfigSystem.Instance().Load("config");
        var secret = UT_IniConfigSystem.Instance().GetText("Developer", "Constant");
        if (secret.Length == 0 || RSA.PRI_KEY.Length == 0)
        {
            return false;
        }

        try
        {
            return RSA.RSADecrypt(text) == secret;
        }
        catch (Exception failure) when (failure is FormatException or CryptographicException)
        {
            return false;
        }
    }

    public IEnumerator selectEnvironment()
    {
        var game = Client.Game.Instance()!;
        game.endSelectEnv = false;
        ResourceMgr.SyncLoadResource("UI_DebugEnvSelect", true, false);
        DebugOutput.Instance().m_bShow = true;
        while (!game.endSelectEnv)
        {
            yield return null;
        }

        DebugOutput.Instance().m_bShow = false;
    }

    public override IEnumerator CheckIntranet()
    {
        using var call = WebCall.Get(SYSServerSystem.Instance().GetLanUrl(ControllerPage));
        yield return call;
        if (!string.IsNullOrEmpty(call.Error) || string.IsNullOrEmpty(call.Text))
        {
            yield break;
        }

        SYSServerSystem.Instance().BeConnectLan = isDebugMode(call.Text);
        if (SYSServerSystem.Instance().BeConnectLan)
        {
            File.WriteAllText(MarkerPath, call.Text);
        }
    }

    public override IEnumerator InitSdk()
    {
        Log.LogDebug("初始化SDK1");
        _sdk!.CallSdkMethod("SetEnv", Client.Game.Instance()!.sdkEnvParam);
        Log.LogDebug("初始化SDK2");
        return base.InitSdk();
    }

    public override IEnumerator GetServerInfo()
    {
        State = CLIENT_INIT_STATE.GetServerInfo;
        UT_IniConfigSystem.Instance().Load("config");
        var game = Client.Game.Instance()!;
        var data = game.Data!;
        var body = new JsonObject
        {
            ["channeltype"] = _sdk!.Data.ChannelType,
            ["version"] = data.GameVersion.VersionString,
            ["macaddr"] = SYSInfoSystem.Instance().GetMacInfo(),
            ["os"] = ((int)Device.Platform).ToString(CultureInfo.InvariantCulture),
        };
        if (game.DebugEnvSelect > 0)
        {
            body["mode"] = game.DebugEnvSelect;
        }

        var text = body.ToJsonString();
        var url = $"{data.EntranceUrl}?gameId={game.GetSdk()!.GetGameId()}&platformId={_sdk.Data.ChannelType}";
        Log.LogDebug($"WAN Server {data.EntranceUrl} | Post Data {text}");
        SYSServerSystem.IsJson = true;

        using var first = new HttpRequest(url, HttpRequest.RequestMethod.GET, null, WebTimeout);
        yield return first.Send();
        var isKnown = TakeServerInfo(first);
        if (!isKnown)
        {
            Log.LogError($"url:{url};查看游戏id——gameid跟渠道号——platformId");
            var backup = UT_IniConfigSystem.Instance().GetText("Misc", "ENTRANCE_BAKE_URL");
            using var second = new HttpRequest(backup, HttpRequest.RequestMethod.PUT, Encoding.UTF8.GetBytes(text), WebTimeout);
            yield return second.Send();
            isKnown = TakeServerInfo(second);
        }

        if (!isKnown)
        {
            Log.LogError("Second Try Entrance Failed");
            ErrorState = CLIENT_INIT_ERROR_STATE.FailedToAccessEntrance;
        }

        WrappedDataSDK.GetServerInfo(isKnown);
        Log.LogDebug("WAN Server List Get End!!");
    }

    /// <summary>
    /// Some channels may not go on before the player has agreed to the privacy terms;
    /// the account logs in later.
    /// </summary>
    public override IEnumerator LoginSdkAccount()
    {
        var channels = UT_IniConfigSystem.Instance().GetText("Misc", "CHECK_AGREE_CHANNEL");
        if (Prefs.Int("PrivacyAccess") == 0 && channels.Length > 0 && IsListed(channels))
        {
            CsvManager.PreloadAssets();
            ConstString.InitStrings();
            if (ResourceMgr.SyncLoadResource("ForceBuildIn/UI_Game_Permission_Desc_Prefab", true, false) is { } window)
            {
                UIManager.Instance().SetDepth(window, 4);
                window.Get<UI_Game_Permission_Desc>()?.SetCheck(true);
            }

            while (Prefs.Int("PrivacyAccess") == 0)
            {
                yield return null;
            }
        }

        State = CLIENT_INIT_STATE.LoginSdkAccount;
    }

    public override IEnumerator DownloadHotBytesList() =>
        DownloadLists(
            () => new HotBytesDownloader(),
            downloader => !downloader.ShouldDownloadHotbytesList()
                && (!IGame.Instance()!.Data!.BatchDownload || BatchDownloader.FinishAllDownload()));

    // What can't be read, such as the page of a hotel's network, counts as no answer.
    private static bool TakeServerInfo(HttpRequest request)
    {
        try
        {
            return request is { Success: true, Text.Length: > 0 } && IGame.Instance()!.ParseServerInfo(request.Text);
        }
        catch (Exception failure) when (failure is FormatException or OverflowException or InvalidOperationException
            or System.Text.Json.JsonException)
        {
            Log.LogError($"The server information can't be read: {failure.Message}");
            return false;
        }
    }

    private static bool ShouldUnpack(IGameData data)
    {
        if (!_extractingPlatforms.Contains((int)Device.Platform)
            || Prefs.Int("EXTRACTED", -1) is var done && done != -1 && done == data.BuildInVersion)
        {
            return false;
        }

        var provider = ResourceMgr.GetPathProvider()!;
        Func<string, bool> isPackaged = Device.Platform == Engine.Platform.Android
            ? HotBytesExtractor.IsAssetExist
            : name => File.Exists(Path.Combine(Device.PackageFolder, name));
        if ((Device.Platform == Engine.Platform.Android && data.UseOBB) || isPackaged(provider.UabListFileName)
            || isPackaged(provider.CodeListFileName))
        {
            return true;
        }

        Log.LogDebug("No bundle list file in package, Skip unpackbuildInAssets");
        return false;
    }

    private bool IsListed(string channels)
    {
        var list = channels.Split('|');
        Log.LogError($"GetChannelType:{_sdk!.GetChannelType()}");
        Log.LogError($"channelList:{list.Length}");
        foreach (var entry in list)
        {
            var channel = int.TryParse(entry, CultureInfo.InvariantCulture, out var number) ? number : 0;
            Log.LogError($"channel:{channel}");
            if (channel == _sdk.GetChannelType())
            {
                return true;
            }
        }

        return false;
    }
}
