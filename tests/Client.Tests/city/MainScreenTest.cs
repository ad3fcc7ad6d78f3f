using Engine;
using Server;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client.Tests.city;

/// <summary>The main screen over a city, filled by a real server.</summary>
public abstract class MainScreenTest : CityTest
{
    /// <summary>Enough for what the systems request after the login, and for what they request after the answers.</summary>
    private const int LoginFrames = 5;

    /// <summary>Plays as somebody who has won two levels, and has the general that he chose.</summary>
    protected const string Beginner = "beginner";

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
        net.LocalLogin.Enter(Game, _host, account == Beginner ? "new" : account, Within);
        Tick(LoginFrames, 0.02f);
        if (account == Beginner)
        {
            Begin();
        }

        Game.m_bLoadingScene = false;
        Open();
    }

    private void Begin()
    {
        var wire = Game.GetNetMsgSender()!;
        wire.Send(new CSCreateChar { avatar = 3, name = "Beginner" }, ProtocolType.CS_CREATE_CHAR);
        wire.Send(new CSPickFirstCard(), ProtocolType.CS_PICK_FIRST_CARD);
        foreach (var guide in new[] { GUIDE_TYPE.GT_STORY, GUIDE_TYPE.GT_BUZHEN, GUIDE_TYPE.GT_BUDUI, GUIDE_TYPE.GT_SKILL })
        {
            wire.Send(new CSFinishGuide { eGuideType = (int)guide }, ProtocolType.CS_FINISH_GUIDE);
        }

        Command("level 2");
        Tick(LoginFrames, 0.02f);

        // Otherwise the screen would begin with what these two have opened.
        SYSInfoSystem.Instance().NewSystems.Clear();
    }

    /// <summary>Gives the server a developer's command, such as "level 7", and takes in what comes of it.</summary>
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
