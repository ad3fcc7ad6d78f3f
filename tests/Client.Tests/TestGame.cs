using System.Reflection;

namespace Client.Tests;

/// <summary>The game object with its network alone, until a test starts the systems.</summary>
public sealed class TestGame : Game
{
    private static readonly Action[] _everyRelease =
    [
        .. from type in typeof(Game).Assembly.GetTypes()
           where type is { ContainsGenericParameters: false, BaseType.IsGenericType: true } && IsSystem(type)
           select type.GetMethod(nameof(Singleton<>.Release),
               BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy)!.CreateDelegate<Action>(),
    ];

    private bool _runsSystems;

    /// <summary>Each frame begins with this server's answers to all that was sent before.</summary>
    public Server.Host? Host { get; set; }

    public void Use(TVG.Game.SdkInterfaceBase sdk) => _sdk = sdk;

    /// <summary>
    /// The boot's last step: texts, tables, settings, scripts, network and every system,
    /// which then has its turn in each frame.
    /// </summary>
    public void StartSystems()
    {
        for (var steps = CreateSystemInitializer().InitProcess(); steps.MoveNext();)
        {
        }

        UIManager.Instance().Init();
        IsInitialized = _runsSystems = true;
    }

    /// <summary>Ends what a logout ends, and also the systems that live as long as the process.</summary>
    public static void ForgetSystems()
    {
        ScriptMgr.Instance().ReleaseLuaState();
        Array.ForEach(_everyRelease, static release => release());
        Array.ForEach(GameSystemInitializer.Releases, static release => release());
        SYSInfoSystem.Instance().Exit();
        PlayerData.s_kInstance = null;
        TimerManager.RemoveAllTimer();
        MessageDispatcher.Exit();
        MessageHelper.Exit();
    }

    protected override void OnEveryFrame()
    {
        // Web calls have their answers too, whoever gives them.
        NetConnector.CatchUp(Host is null ? null : m_kConnector, (port, sent) => Host!.Settle(port, sent),
            port => Host!.HasLeft(port));

        if (_runsSystems)
        {
            base.OnEveryFrame();
        }
        else
        {
            NetUpdate();
        }
    }

    private static bool IsSystem(Type? type) =>
        type is not null
        && ((type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Singleton<>)) || IsSystem(type.BaseType));
}
