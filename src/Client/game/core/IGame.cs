using Engine;
using Shared;

namespace TVG.Game;

/// <summary>
/// The framework's game object: it holds the process-wide instance, the launch data,
/// the platform SDK and the boot.
/// </summary>
[ClosedToScripts]
public abstract class IGame : Component
{
    protected static IGame? _gameInstance;
    protected GameInitializer? _initializer;
    protected SdkInterfaceBase? _sdk;
    protected INativeOs? _nativeOS;

    public IGameData? Data { get; set; }
    public int DebugEnvSelect { get; set; }

    /// <summary>The user id from the login reply.</summary>
    public abstract int UID { get; }

    /// <summary>How the resource manager started.</summary>
    protected ResourceMgr.InitStatus ResourceStatus { get; private set; }

    public static IGame? Instance() => _gameInstance.OrNull();

    public GameInitializer? GetInitializer() => _initializer;

    public SdkInterfaceBase? GetSdkBase() => _sdk;

    public INativeOs? GetNativeOs() => _nativeOS;

    public virtual void OnEnterGameFailed(int errorCode, float startTime, string? msg) =>
        WrappedDataSDK.EnterGame(false, startTime, errorCode, msg);

    public virtual void OnEnterGameSucceed(float startTime) => WrappedDataSDK.EnterGame(true, startTime, 0, null);

    public abstract bool ParseServerInfo(string text);

    /// <summary>
    /// Points the resource manager at the bundles of the player's language,
    /// taking over the lists of the package where none is there yet.
    /// </summary>
    public virtual ResourceMgr.InitStatus InitResourceMgr()
    {
        SetResourceLoadFallbackFunc();
        var data = Data!;
        var language = data.GetCurrentLanguage(true);
        ResourceMgr.CurrentLanguage = language;
        var provider = new PathProvider(Device.PersistentFolder, "", language.ToString());
        ResourceMgr.LoadFromStreamingFolder = Prefs.Int("EXTRACTED", -1) != data.BuildInVersion;

        if (!Device.InEditor)
        {
            for (var i = data.SupportedLanguages.Count - 1; i >= 0; i--)
            {
                provider.Reload(Device.PersistentFolder, "", data.SupportedLanguages[i].ToString());
                TakeOverList(provider.UabListPath, provider.UabListFileName, "Uab.list", "Empty uablist File, delete it", true);
                TakeOverList(provider.CodeListPath, provider.CodeListFileName, "Code.list",
                    "Empty codelist File, delete it", false);
            }
        }

        provider.Reload(Device.PersistentFolder, "", language.ToString());
        return ResourceMgr.Init(provider, _nativeOS, data.UseOBB);
    }

    public abstract SystemInitializer CreateSystemInitializer();

    public abstract SdkInterfaceBase CreateSdkInterface();

    public abstract void SetResourceLoadFallbackFunc();

    public abstract INativeOs CreateNativeOS();

    public abstract IGameData CreateGameData();

    public abstract GameInitializer CreateGameInitializer(SystemInitializer sysInit, SdkInterfaceBase sdk);

    protected override void OnCreated()
    {
        GameLoop.RunInBackground = true;
        GameLoop.KeepScreenOn = true;
        Scenes.Keep(Owner);
        _gameInstance = this;
        Log.LogDebugCallback = message => EngineLog.Info($"{message}");
        Log.LogErrorCallback = message => EngineLog.Error($"{message}");
        Log.LogWarningCallback = message => EngineLog.Warning($"{message}");

        Data ??= CreateGameData();
        _sdk ??= CreateSdkInterface();
        _nativeOS ??= CreateNativeOS();
        _initializer ??= CreateGameInitializer(CreateSystemInitializer(), _sdk);
        ResourceStatus = InitResourceMgr();
    }

    protected override void OnFirstFrame() => RunRoutine(_initializer!.Init());

    private void TakeOverList(string target, string fileName, string what, string emptied, bool tellMissing)
    {
        if (File.Exists(target))
        {
            return;
        }

        if (Device.Platform == Engine.Platform.Android)
        {
            Log.LogDebug(Data!.UseOBB ? $"Use Obb {what}" : $"Use plain {what}");
            if (Data.UseOBB)
            {
                _nativeOS!.CopyObbAssetToTargetDir(Device.DataFolder, fileName, Device.PersistentFolder);
            }
            else
            {
                _nativeOS!.CopyStreamingAssetToTargetDir(fileName, Device.PersistentFolder);
            }

            if (File.Exists(target) && new FileInfo(target).Length == 0)
            {
                Log.LogDebug(emptied);
                File.Delete(target);
                return;
            }
        }
        else
        {
            var packaged = Path.Combine(Device.PackageFolder, fileName);
            if (!File.Exists(packaged))
            {
                if (tellMissing)
                {
                    Log.LogDebug(fileName + "not exist");
                }

                return;
            }

            File.Copy(packaged, target);
        }

        Log.LogDebug($"{fileName} not exist on disk ,extract from package");
    }
}
