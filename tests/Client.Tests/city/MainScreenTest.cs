using Engine;
using Server;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client.Tests.city;

/// <summary>The main screen over a city, filled by a real server.</summary>
public abstract class MainScreenTest : CityTest
{
    /// <summary>For what the systems ask when they hear of the login, and what they ask then.</summary>
    private const int LoginFrames = 5;

    private Host? _host;

    protected UIMain Screen { get; private set; } = null!;

    public override void Dispose()
    {
        if (_host is not null)
        {
            Game.GetConnector()!.Disconnect();
            _host.Dispose();
        }

        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>All that can be read on the screen.</summary>
    protected static List<string> Texts() => [.. Sight.Labels().Select(static label => label.text)];

    /// <summary>How much the player has of something.</summary>
    protected static int Held(ERewardType kind) => SYSInfoSystem.Instance().GetResourceNum(kind, 0);

    protected static T Window<T>(FULLSCREENUI window) where T : Component => Manager.GetUIObject(window)!.Get<T>()!;

    /// <summary>Logs in and opens the main screen. From here on a request is answered in the next frame.</summary>
    protected void Play(string account, int bots = 0)
    {
        _host = net.LocalLogin.StartServer(Errors, bots);

        // Keeps the game from loading a city of its own: the plaza takes its place.
        Game.m_bLoadingScene = true;
        Errors.Expect("[scene is loading]");
        net.LocalLogin.Enter(Game, _host, account, Within);
        Tick(LoginFrames, 0.02f);
        Game.m_bLoadingScene = false;
        Open();
    }

    /// <summary>Gives the server a developer's command, as "level 7", and takes in what comes of it.</summary>
    protected void Command(string words)
    {
        Game.GetNetMsgSender()!.Send(new GMClientUpdateRequest { strparam = [words] }, ProtocolType.GM_CS_REQ_CMD);
        Tick(2, 0.02f);
    }

    protected void Open()
    {
        Enter(ELevel.LVL_Town);
        SYSInfoSystem.Instance().m_bToolBarState = false;
        Screen = Manager.ShowUI(FULLSCREENUI.UI_MAIN, 0, 0)!.Get<UIMain>()!;
        Tick(60, 0.05f);
    }
}
