using System.Collections;
using System.Globalization;
using System.Numerics;
using Engine;
using Widgets;

namespace Desktop;

/// <summary>Plays a route with a player's means: fingers, keys and eyes.</summary>
public sealed class RoutePlayer : IDisposable
{
    /// <summary>Seconds of the game's own time that a step waits for what it needs.</summary>
    private const float Patience = 30;

    /// <summary>Seconds for what a tap sets moving to come to rest.</summary>
    private const float Settling = 0.4f;

    /// <summary>Seconds between two looks at what has opened: a step may wait for long, and the next one close it.</summary>
    private const float BetweenLooks = 0.25f;

    private const int DeepestWayBack = 6;

    private static float _patience = Patience;

    private readonly Dictionary<string, Func<string, IEnumerable>> _verbs;

    // They don't hold the route up, so that one run tells them all.
    private readonly List<string> _findings = [];
    private readonly ErrorWatch _errors = new();
    private readonly BattleWatch _battles = new();
    private readonly SoundWatch _sounds = new();
    private readonly ReachWatch _reach = new(MayCover);
    private readonly PurseWatch _purse = new();
    private float _looked;

    public RoutePlayer(GameRun run, LocalGame game)
    {
        Client.DeveloperLog.Level = Math.Max(Client.DeveloperLog.Level, (int)Client.DebugEx.LogType.Error);
        Client.ConstString.Missed += OnMissedText;
        _verbs = Verbs(run, game);
    }

    public void Dispose()
    {
        Client.ConstString.Missed -= OnMissedText;
        _errors.Dispose();
    }

    /// <summary>To be moved on once a frame.</summary>
    /// <exception cref="RouteException">With the step and what stood in its way;
    /// or at the end, with what the checks saw and the errors that were logged.</exception>
    public IEnumerator Play(Route route)
    {
        if (route.Steps.FirstOrDefault(step => !_verbs.ContainsKey(step.Verb)) is { } unknown)
        {
            throw new RouteException($"{unknown}: the steps are {string.Join(", ", _verbs.Keys)}");
        }

        foreach (var step in route.Steps)
        {
            if (GameLoop.HasQuit && step.Verb != "ended")
            {
                throw new RouteException($"{step}: the game has ended");
            }

            IEnumerator? frames = null;
            while (Advance(step, ref frames) && !GameLoop.HasQuit)
            {
                _purse.Count();
                _sounds.Hear();
                if (_battles.Complaint() is { } complaint)
                {
                    _findings.Add($"{step}: {complaint}");
                }

                if (FrameTime.RealNow - _looked >= BetweenLooks)
                {
                    _looked = FrameTime.RealNow;
                    _reach.Look().ForEach(_errors.Add);
                }

                yield return null;
            }

            Look(step.Verb is "tap" or "drag" or "key");
        }

        if (_sounds.Complaint is { } noise)
        {
            _findings.Add(noise);
        }

        if (Findings() is { Length: > 0 } findings)
        {
            throw new RouteException($"its end, it found:{findings}");
        }
    }

    private Dictionary<string, Func<string, IEnumerable>> Verbs(GameRun run, LocalGame game) => new()
    {
        ["launch"] = _ => Wait(0),
        ["enter"] = Enter,
        ["until"] = goal => Until(() => Milestones.Take(goal) ? null : "the game didn't get there"),
        ["tap"] = Tap,
        ["walk"] = Walk,
        ["wander"] = acts => Numbers(acts, 2) is var numbers
            ? new Wanderer(_errors, () => Look(true), (int)numbers[1]).Wander((int)numbers[0])
            : [],
        ["talk"] = Talk,
        ["scene"] = name => Do(() => TVG.ResourceMgr.AsyncLoadScene(name))
            .Concat(Until(() => Scenes.Current == name ? null : "there is no such scene")).Concat(Wait(Settling)),
        ["drag"] = Drag,
        ["type"] = text => Do(() => GameLoop.Input.Type(text)),
        ["clear"] = name => Tap(name).Concat(Do(() =>
            (UIFinger.Find(name)?.Get<UITextInput>() ?? throw new RouteException("that is not an input")).value = "")),
        ["key"] = name => Press(Enum.Parse<Key>(name, ignoreCase: true)),
        ["back"] = Back,
        ["wait"] = seconds => Wait(Numbers(seconds, 1)[0]),
        ["see"] = name => Until(() => UIFinger.WhyNot(name)),
        ["gone"] = name => Until(() => UIFinger.CanTap(name) ? "it is still there" : null),
        ["read"] = text => Until(() =>
            Sight.Labels().Any(label => label.text.Contains(text, StringComparison.Ordinal)) ? null : "no label says so"),
        ["list"] = _ => Do(() => Console.WriteLine(Sight.Describe())),
        ["shot"] = file => Do(() => run.SaveShot(file)).Concat(Do(BattleWatch.TellPicture)),
        ["check"] = file => Wait(Settling).Concat(Do(() => Check(run, file))),
        ["ended"] = _ => Until(() => GameLoop.HasQuit ? null : "the game still runs"),
        ["in"] = InLanguage,
        ["within"] = Within,
        ["expect"] = error => Do(() => _errors.Expect(error)),
        ["command"] = words => Do(() => Command(words)).Concat(Wait(Settling)),
        ["size"] = size => Do(() => Resize(run, Numbers(size.Replace('x', ' '), 2))),
        ["gallery"] = _ => Do(Client.UIGallery.Open),
        ["war"] = guild => Do(() => Client.SYSGuildBattleSystem.Instance().GetBattleData(1, (uint)Numbers(guild, 1)[0])),
        ["lua"] = text => Do(() => RunScript(text)),
        ["lag"] = seconds => Do(() => Client.NetReciever.Lag = WebCall.Lag = Numbers(seconds, 1)[0]),
        ["weblag"] = seconds => Do(() => WebCall.Lag = Numbers(seconds, 1)[0]),
        ["stay"] = _ => Wait(float.PositiveInfinity),
        ["typed"] = _ => Typed(),
        ["server"] = what => Do(what switch
        {
            "stop" => game.StopServer,
            "start" => game.StartServer,
            "cut" => LocalGame.CutLine,
            _ => throw new FormatException("it needs stop, start or cut"),
        }),
    };

    /// <summary>
    /// Steps from the standard input, a line at a time.
    /// The game stands still while nobody types, and a line ends where a step fails.
    /// </summary>
    private IEnumerable Typed()
    {
        while (!GameLoop.HasQuit && Console.ReadLine() is { } line)
        {
            bool? goesOn = false;
            foreach (var step in Route.Parse(line).Steps.TakeWhile(_ => goesOn is not null))
            {
                for (IEnumerator? frames = null; (goesOn = Try(step, ref frames)) == true && !GameLoop.HasQuit;)
                {
                    yield return null;
                }
            }

            Console.WriteLine("ready");
        }
    }

    /// <summary>Null for a step that can't be taken, which it tells.</summary>
    private bool? Try(RouteStep step, ref IEnumerator? frames)
    {
        try
        {
            return Advance(step, ref frames);
        }
        catch (Exception failure) when (failure is RouteException or KeyNotFoundException)
        {
            Console.WriteLine(failure.Message);
            return null;
        }
    }

    /// <summary>After each act, whether a step's or the wanderer's.</summary>
    private void Look(bool isPaying) => _reach.Look().Concat(_purse.Look(isPaying)).ToList().ForEach(_errors.Add);

    private static bool MayCover(SceneObject come, SceneObject panel) => IsBehindTheFront(come, panel)
        || panel.GetAbove<Client.UITip>() is not null
        || panel.GetAbove<Client.UIAnn>() is not null || panel.GetAbove<Client.UIAgreement>() is not null
        || panel.GetAbove<Client.UIMessageBoxConfirm>() is not null
        || panel.GetAbove<Client.ScreenOverlayEx>() is not null || panel.GetAbove<Client.UILoading>() is not null
        || IsGuide(panel) || ReferenceEquals(panel.GetAbove<Client.UIMain>()?.m_kUnlockPanel, panel);

    /// <summary>A page that comes back once what had hidden it is closed, below the window that was opened last.</summary>
    private static bool IsBehindTheFront(SceneObject come, SceneObject panel)
    {
        var windows = Client.UIManager.Instance();
        return windows.GetStackTopUIObj() is { } front && !ReferenceEquals(front, come)
            && front.GetAllBelow<UIDrawPanel>().Any(part => ReferenceEquals(part.Owner, panel))
            && Array.Exists(Enum.GetValues<Client.FULLSCREENUI>(), window => ReferenceEquals(windows.GetUIObject(window), come));
    }

    /// <summary>It leads from window to window and lets through what it points at.</summary>
    private static bool IsGuide(SceneObject panel) => panel.GetAbove<Client.UIGuideBase>() is not null
        || panel.GetAbove<Client.UIGuideWeapon>() is not null || panel.GetAbove<Client.UIPublicGuide>() is not null;

    private void OnMissedText(string key) => _errors.Add($"There is no text {key}");

    private string Findings() => string.Concat(_errors.Unexpected.Concat(_findings.Distinct()).Select(finding => $"\n{finding}"));

    private void Check(GameRun run, string file)
    {
        // Before the picture, for which all is drawn once more.
        var forgotten = Blemishes.Of([.. UIDrawPanel.All]).ToList();
        var picture = run.SaveShot(file) ?? throw new RouteException("there is no picture");

        // What floats over people goes where they go: past each other and out of the picture.
        var labels = Sight.Labels().Where(label =>
            label.Owner.GetAbove<Client.UIPlayerNameBarMgr>() is null && label.Owner.GetAbove<Client.UINpcTalkingBar>() is null);
        _findings.AddRange(forgotten.Concat(Blemishes.Of(picture)).Concat(Blemishes.Of(labels, IsOverAWar, IsOnACard))
            .Select(blemish => $"{file}: {blemish}"));
    }

    private static bool IsOnACard(UILabel label) => label.Owner.GetAbove<Client.UICard>() is not null;

    private static bool IsOverAWar(UILabel label) => label.Owner.GetAbove<Client.UIGuildWarPlayerNameManage>() is not null
        || label.Owner.GetAbove<Client.UIGuildWarCityNameItem>() is not null
        || label.Owner.GetAbove<Client.UICupCountryCityItem>() is not null
        || label.Owner.GetAbove<Client.UICupCountryHPItem>() is not null;

    private bool Advance(RouteStep step, ref IEnumerator? frames)
    {
        try
        {
            return (frames ??= _verbs[step.Verb](step.Argument).GetEnumerator()).MoveNext();
        }
        catch (Exception failure) when (failure is RouteException or FormatException or ArgumentException)
        {
            throw new RouteException($"{step}: {failure.Message}{Findings()}");
        }
    }

    private static void RunScript(string text)
    {
        if (Client.ScriptMgr.Instance().CallScript("loadstring", text) is not [Lua.LuaFunction script] || script.Call() is null)
        {
            throw new RouteException("the script failed");
        }
    }

    /// <summary>A step that only the players of one language take: "in zh_CN tap btnOK".</summary>
    private IEnumerable InLanguage(string words) =>
        words.Split(' ', 3) is [var language, var verb, .. var rest] && _verbs.TryGetValue(verb, out var step)
            ? Enum.Parse<Client.ELanguage>(language) == Client.Game.Instance()?.Language ? step(string.Concat(rest)) : Wait(0)
            : throw new FormatException("it needs a language and a step");

    /// <summary>A step that may take longer than most: "within 120 see m_kBtnOK".</summary>
    private IEnumerable Within(string words)
    {
        if (words.Split(' ', 3) is not [var seconds, var verb, .. var rest] || !_verbs.TryGetValue(verb, out var step))
        {
            throw new FormatException("it needs seconds and a step");
        }

        _patience = Numbers(seconds, 1)[0];
        foreach (var frame in step(string.Concat(rest)))
        {
            yield return frame;
        }

        _patience = Patience;
    }

    private static void Command(string words)
    {
        if (Client.Game.Instance() is not { IsPlayerEnter: true } game)
        {
            throw new RouteException("nobody is in the game");
        }

        game.GetNetMsgSender()!.Send(new velmorprotocol.GMClientUpdateRequest { strparam = [words] },
            Shared.ProtocolType.GM_CS_REQ_CMD);
    }

    private static IEnumerable<object?> Enter(string account)
    {
        var accounts = (Client.LocalAccounts)NativeBridge.Current!;
        accounts.Picked = account.Length > 0 ? account : accounts.Picked ?? "demo";
        var guest = Guest.Send();
        foreach (var frame in Until(() => Milestones.Take("city") ? null : "the city didn't come"))
        {
            yield return frame;
        }

        Scenes.Destroy(guest);
    }

    private static IEnumerable<object?> Tap(string what)
    {
        if (what is [>= '0' and <= '9', ..])
        {
            return Drag($"{what} {what}");
        }

        // What has just come flies in first, and would slip away under the finger.
        return Until(() => UIFinger.WhyNot(what)).Concat(Wait(Settling)).Concat(Until(() => UIFinger.Tap(what)))
            .Concat(Wait(Settling));
    }

    /// <summary>To a place of the city, as x and z, however many taps that would take.</summary>
    private static IEnumerable<object?> Walk(string place)
    {
        var (to, player) =
            (Numbers(place, 2), Client.CityHelper.mPlayer.OrNull() ?? throw new RouteException("nobody is in a city"));
        player.SetDestination(new Vector3(to[0], 0, to[1]), 0);
        return Until(() => player != null && player.m_bMoving ? "the figure is still on its way" : null).Concat(Wait(Settling));
    }

    /// <summary>Taps one of the city's people, by his number, where he stands in the picture.</summary>
    private static IEnumerable<object?> Talk(string number)
    {
        var person = Scenes.All<Client.CP_ConversationNpc>().FirstOrDefault(person => $"{person.m_nNpcId}" == number)
            ?? throw new RouteException("he isn't here");
        var camera = Camera.Main ?? throw new RouteException("a window hides the city");
        var chest = camera.WorldToScreen(person.Transform.Position + Vector3.UnitY);
        return Tap($"{(int)chest.X} {(int)(View.Height - chest.Y)}");
    }

    /// <summary>Places are pixels of a picture: from the top left.</summary>
    private static IEnumerable<object?> Drag(string places)
    {
        var numbers = Numbers(places, 4);
        Vector2 from = new(numbers[0], View.Height - numbers[1]), to = new(numbers[2], View.Height - numbers[3]);
        int moves = from == to ? 0 : 10;
        GameLoop.Input.Press(from);
        for (int move = 1; move <= moves; move++)
        {
            yield return null;
            GameLoop.Input.Move(Vector2.Lerp(from, to, (float)move / moves));
        }

        GameLoop.Input.Release(to);
        foreach (var frame in Wait(Settling))
        {
            yield return frame;
        }
    }

    private static IEnumerable<object?> Press(Key key) =>
        Do(() => GameLoop.Input.KeyDown(key)).Concat(Do(() => GameLoop.Input.KeyUp(key))).Concat(Wait(Settling));

    /// <summary>
    /// The back key takes away one thing at a time:
    /// a notice, then the window under it, then what had waited for both.
    /// </summary>
    private static IEnumerable<object?> Back(string to)
    {
        for (int pressed = 0; pressed < DeepestWayBack; pressed++)
        {
            foreach (var frame in UIFinger.CanTap(to) ? Wait(Settling) : Press(Key.Escape))
            {
                yield return frame;
            }
        }

        foreach (var frame in Until(() => UIFinger.WhyNot(to)))
        {
            yield return frame;
        }
    }

    private static void Resize(GameRun run, float[] size) => run.Resize((int)size[0], (int)size[1]);

    private static IEnumerable<object?> Do(Action action)
    {
        action();
        yield return null;
    }

    /// <summary>Counts frames of a tenth of a second at most, so a busy machine gets more time.</summary>
    private static IEnumerable<object?> Wait(float seconds)
    {
        for (float waited = 0, last = FrameTime.RealNow; waited < seconds; last = FrameTime.RealNow)
        {
            yield return null;
            waited += Math.Min(FrameTime.RealNow - last, 0.1f);
        }
    }

    /// <param name="obstacle">Answers what is still in the way, or null.</param>
    private static IEnumerable<object?> Until(Func<string?> obstacle)
    {
        using var patience = Wait(_patience).GetEnumerator();
        while (obstacle() is { } why)
        {
            yield return patience.MoveNext() ? null : throw new RouteException(why);
        }
    }

    private static float[] Numbers(string text, int count) =>
        text.Split(' ', StringSplitOptions.RemoveEmptyEntries) is var words && words.Length == count
            ? Array.ConvertAll(words, word => float.Parse(word, CultureInfo.InvariantCulture))
            : throw new FormatException($"it needs {count} numbers");
}
