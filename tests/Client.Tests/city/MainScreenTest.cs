using Engine;
using Server;
using Shared;
using Xunit;

namespace Client.Tests.city;

/// <summary>The main screen over a city, filled by a real server.</summary>
public abstract class MainScreenTest : CityTest
{
    private Host? _host;

    protected MainScreenTest()
    {
        Anew<SYSCardSystem>().Init();
        Anew<SYSTaskSystem>().Init();
        Anew<SYSLevelSystem>().Init();
        Anew<SYSChat>().Init();
        Anew<SYSMailSystem>().Init();
        GameSystems.Release();
        GameSystems.Init();
        PlayerData.s_kInstance = null;
        PlayerData.Instance().Init();

        // No settings are read here, and without them the shop opens after the story's end.
        SYSTaskSystem.Instance().openShop = 19;
    }

    protected UIMain Screen { get; private set; } = null!;

    public override void Dispose()
    {
        if (_host is not null)
        {
            Game.Disconnect();
            _host.Dispose();
        }

        // Other tests expect systems that know nothing.
        Anew<SYSCardSystem>();
        Anew<SYSTaskSystem>();
        Anew<SYSLevelSystem>();
        Anew<SYSChat>();
        Anew<SYSMailSystem>();
        GameSystems.Release();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Lets everything that slides arrive.</summary>
    protected static void Settle() => Tick(60, 0.02f);

    protected static T Window<T>(FULLSCREENUI window) where T : Component => Manager.GetUIObject(window)!.Get<T>()!;

    protected void Play(string account)
    {
        Game.InitNetModule();
        _host = net.LocalLogin.StartServer();

        // Keeps the game from loading a city of its own: the plaza takes its place.
        Game.m_bLoadingScene = true;
        net.LocalLogin.Enter(Game, _host, account, Within);

        // Answers come in order: with this one the whole login has arrived.
        SYSPlayerAvatarIconSystem.Instance().RequestChangeAvatar(PlayerData.Instance().GetSelfAvatarInfo()!);
        Assert.True(Within(5, static () => SYSPlayerAvatarIconSystem.Instance().GetSelfAvatarDirtyFlag() > 0), "the login didn't end");
        Game.m_bLoadingScene = false;
        Open();
    }

    protected void Open()
    {
        Enter(ELevel.LVL_Town);
        SYSInfoSystem.Instance().m_bToolBarState = false;
        Screen = Manager.ShowUI(FULLSCREENUI.UI_MAIN, 0, 0)!.Get<UIMain>()!;
        Tick(60, 0.05f);
    }

    private static T Anew<T>() where T : Singleton<T>, new()
    {
        Singleton<T>.Release();
        return Singleton<T>.Instance();
    }
}
