using Engine;

namespace TVG.Game;

/// <summary>The framework's game object: it holds the process-wide instance, the launch data, the platform SDK and the boot.</summary>
public abstract class IGame : Component
{
    protected static IGame? _gameInstance;
    protected GameInitializer? _initializer;
    protected SdkInterfaceBase? _sdk;
    protected INativeOs? _nativeOS;

    public IGameData? Data { get; set; }
    public int DebugEnvSelect { get; set; }
    public int UID { get; set; }

    public static IGame? Instance() => _gameInstance.OrNull();
    public GameInitializer? GetInitializer() => _initializer;
    public SdkInterfaceBase? GetSdkBase() => _sdk;
    public INativeOs? GetNativeOs() => _nativeOS;
    public virtual void OnEnterGameFailed(int errorCode, float startTime, string? msg) => Unfinished.Request();
    public virtual void OnEnterGameSucceed(float startTime) => Unfinished.Request();
    public abstract bool ParseServerInfo(string text);

    protected override void OnCreated()
    {
        _gameInstance = this;
        Log.LogDebugCallback = static message => EngineLog.Info($"{message}");
        Log.LogWarningCallback = static message => EngineLog.Warning($"{message}");
        Log.LogErrorCallback = static message => EngineLog.Error($"{message}");
    }
}
