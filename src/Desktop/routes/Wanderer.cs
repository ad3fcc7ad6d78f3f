using System.Numerics;
using Engine;
using Widgets;

namespace Desktop;

/// <summary>
/// Taps, drags, types and goes back without any sense, to find what no sensible player finds. He says what he did before each
/// new error, and gives up where nothing can be tapped any more or no way leads back to the city.
/// </summary>
internal sealed class Wanderer(ErrorWatch errors, Action look, int seed)
{
    private const int Remembered = 16;

    /// <summary>Taps without having been back in the city; a long fight takes some hundreds.</summary>
    private const int LongestWay = 1000;

    /// <summary>Taps on one thing after which there is nothing else to do here.</summary>
    private const int MostOnOneThing = 100;

    /// <summary>Seconds in which nothing at all can be tapped: longer than any loading or film.</summary>
    private const float LongestWait = 60;

    /// <summary>Seconds until an answer has come: otherwise two payments would look like one.</summary>
    private const float ShortestPause = 0.1f;

    private const float LongestPause = 0.5f;
    private const int MostTries = 40;
    private const int Moves = 5;

    private static readonly string[] _words =
        ["7", "-1", "999999999999", "Ferryman", "[ff0000]x[-]", "城门", "a b\tc", new('W', 300), "😀\u202Ex", "%s{0}'\"<>"];

    private readonly Random _random = new(seed);
    private readonly Queue<string> _acts = [];
    private readonly Dictionary<string, int> _taps = [];
    private readonly SortedDictionary<string, int> _places = new(StringComparer.Ordinal);
    private string _lastTap = "";
    private float _lastTapped;
    private int _onOneThing;
    private int _away;
    private int _known;

    private static bool IsInCity =>
        Client.UIManager.Instance() is var windows && windows.GetStackTopUIType() == Client.FULLSCREENUI.UI_MAIN
        && !windows.AnyNotFullUIIsOpen();

    public IEnumerable<object?> Wander(int acts)
    {
        string? account = Client.Game.Instance()?.GetSdk()?.Data.SdkUId;
        _lastTapped = FrameTime.RealNow;
        for (int act = 0; act < acts && !GameLoop.HasQuit; act++)
        {
            // A log-out isn't the end.
            var guest = Client.Game.Instance() is { IsPlayerEnter: false } ? Guest.Send() : null;
            float left = FrameTime.RealNow;
            while (guest != null && Client.Game.Instance() is { IsPlayerEnter: false } && !GameLoop.HasQuit)
            {
                ((Client.LocalAccounts)NativeBridge.Current!).Picked ??= account;

                // The last back key may have asked whether to end the game.
                UIFinger.Tap("UIMessageBoxConfirm.m_cancelBtn");
                yield return FrameTime.RealNow - left < LongestWait
                    ? null
                    : throw new RouteException($"no way leads back into the game after {Story()}");
            }

            Scenes.Destroy(guest);
            Act();
            float pause = float.Lerp(ShortestPause, LongestPause, _random.NextSingle());
            for (float end = FrameTime.RealNow + pause; FrameTime.RealNow < end && !GameLoop.HasQuit;)
            {
                yield return null;
            }

            look();
            TellErrors(act);
            _places[Place] = _places.GetValueOrDefault(Place) + 1;
            if (FrameTime.RealNow - _lastTapped > LongestWait)
            {
                throw new RouteException($"nothing can be tapped any more after {Story()}");
            }

            if (_away > LongestWay || _onOneThing > MostOnOneThing)
            {
                // Whoever taps without sense may stay in one window for long. He is shut in only if he can't leave when he wants to.
                for (float began = FrameTime.RealNow; !IsInCity && !GameLoop.HasQuit;)
                {
                    Leave();
                    for (float end = FrameTime.RealNow + LongestPause; FrameTime.RealNow < end;)
                    {
                        yield return null;
                    }

                    if (FrameTime.RealNow - began > LongestWait)
                    {
                        throw new RouteException($"no way leads back to the city after {Story()}");
                    }
                }

                (_away, _onOneThing, _lastTapped) = (0, 0, FrameTime.RealNow);
            }
        }

        Console.WriteLine(GameLoop.HasQuit
            ? $"The game ended after {Story()}"
            : $"Places seen: {string.Join(", ", _places.Select(static place => $"{place.Key} {place.Value}"))}.");
    }

    private static string Place => Client.UIManager.Instance().GetTopUI()?.Name ?? Scenes.Current;

    private string Story() => $"{string.Join(", ", _acts)} in {Place}";

    private void TellErrors(int act)
    {
        if (errors.Unexpected.Count > _known)
        {
            Console.WriteLine($"Act {act}, {Story()}:");
            errors.Unexpected.Skip(_known).ToList().ForEach(Console.WriteLine);
            _known = errors.Unexpected.Count;
        }
    }

    private void Act()
    {
        switch (_random.Next(100))
        {
            case < 8:
                PressBack();
                Remember("back");
                break;
            case < 14:
                Drag();
                break;
            case < 18:
                GameLoop.Input.Type(_random.GetItems(_words, 1)[0]);
                break;
            default:
                Tap();
                break;
        }
    }

    private void Tap()
    {
        var areas = Scenes.All<BoxCollider>().Where(static area => area.Enabled && area.Owner.ActiveInScene).ToArray();
        _random.Shuffle(areas);

        // Half the time he is curious: without that he would hardly get beyond the first page of anything.
        var isCurious = _random.Next(2) == 0;
        foreach (var area in areas.Select(static area => area.Owner)
            .OrderBy(area => isCurious ? _taps.GetValueOrDefault(NameOf(area)) : 0).Take(MostTries))
        {
            if (!EndsGame(area) && UIFinger.Tap(area) is null)
            {
                var name = NameOf(area);
                _taps[name] = _taps.GetValueOrDefault(name) + 1;
                _onOneThing = name == _lastTap ? _onOneThing + 1 : 0;
                _away = IsInCity ? 0 : _away + 1;
                (_lastTap, _lastTapped) = (name, FrameTime.RealNow);
                Remember(name);
                break;
            }
        }
    }

    private static string NameOf(SceneObject area) =>
        area.Transform.Parent?.Owner is { } above ? $"{above.Name}/{area.Name}" : area.Name;

    /// <summary>He leaves that button alone, since he has more to do.</summary>
    private static bool EndsGame(SceneObject button) =>
        button.GetAbove<Client.UIMessageBoxConfirm>() is { } question
        && question.m_kconfirmTxt.text == Client.ConstString.Lan("ConfirmExitYes");

    /// <summary>As somebody who has had enough: yes to what asks whether he wants to leave, else a close button or the back key.</summary>
    private void Leave()
    {
        var areas = Scenes.All<BoxCollider>().Where(static area => area.Enabled && area.Owner.ActiveInScene)
            .Select(static area => area.Owner).ToList();
        if (areas.Exists(static area => area.Name == "m_confirmBtn" && !EndsGame(area) && UIFinger.Tap(area) is null)
            || (_random.Next(2) == 0
                && areas.Exists(static area => area.Name.Contains("Close", StringComparison.Ordinal) && UIFinger.Tap(area) is null)))
        {
            return;
        }

        PressBack();
    }

    private static void PressBack()
    {
        GameLoop.Input.KeyDown(Key.Escape);
        GameLoop.Input.KeyUp(Key.Escape);
    }

    private void Drag()
    {
        var (from, to) = (Somewhere(), Somewhere());
        GameLoop.Input.Press(from);
        for (int move = 1; move <= Moves; move++)
        {
            GameLoop.Input.Move(Vector2.Lerp(from, to, (float)move / Moves));
        }

        GameLoop.Input.Release(to);
    }

    private Vector2 Somewhere() => new(_random.Next(View.Width), _random.Next(View.Height));

    private void Remember(string act)
    {
        Client.DebugEx.Log($"The wanderer: {act} in {Place}");
        if (!_acts.TakeLast(5).Contains(act))
        {
            _acts.Enqueue(act);
        }

        if (_acts.Count > Remembered)
        {
            _acts.Dequeue();
        }
    }
}
