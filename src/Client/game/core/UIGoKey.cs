using Engine;
using Widgets;

namespace Client;

/// <summary>
/// Marks what Space and Enter stand for: the tap that leads on. Where nothing is marked it is the golden button, of several the
/// largest.
/// </summary>
public class UIGoKey : Component
{
    /// <summary>
    /// A space or Enter so soon after a letter belongs to the text, though a window has opened over it or taken its place.
    /// </summary>
    private const float PauseInAWord = 1;

    /// <summary>The next letter after such a pause still belongs to that text.</summary>
    private const float PauseBetweenWords = 2;

    private static readonly Key[] _keys = [Key.Space, Key.Enter, Key.PadEnter];

    /// <summary>With one of these held, a key is meant for the system: Ctrl and Space change the input method.</summary>
    private static readonly Key[] _modifiers =
    [
        Key.LeftControl, Key.RightControl, Key.LeftAlt, Key.RightAlt, Key.LeftShift, Key.RightShift, Key.LeftCommand,
        Key.RightCommand,
    ];

    private static readonly Key[] _letters = [.. Enum.GetValues<Key>().Where(static key => key is >= Key.A and <= Key.D9)];

    private static readonly string[] _golden = ["Button_Yellow_Tex", "Button_SmallYellow_Tex"];

    /// <summary>The key was pressed while typing or with a modifier, so letting it go presses no button.</summary>
    private static bool _isElsewhere;

    private static float _wroteAt = float.MinValue;

    /// <summary>The button pays. A player who presses a key only wants to go on, so it takes a click.</summary>
    [Layout] public bool pays;

    public static void Listen()
    {
        if (Array.Exists(_keys, Keys.Released))
        {
            if (_isElsewhere)
            {
                // Enter hit twice at a text's end would answer the question that it has opened.
                UITouchCamera.main.OrNull()?.BeginRow(UIFinger.OfKeys);
                _wroteAt = Keys.Released(Key.Space) ? _wroteAt : float.MinValue;
            }
            else
            {
                TapFront();
            }
        }

        // Without a text, letters mean nothing here.
        if ((UITextInput.Selection != null || HasWrittenWithin(PauseBetweenWords))
            && (!string.IsNullOrWhiteSpace(Keys.Typed + Keys.Composed) || Array.Exists(_letters, Keys.Pressed)))
        {
            _wroteAt = FrameTime.RealNow;
        }

        _isElsewhere = HasWrittenWithin(PauseInAWord)
            || (UITextInput.Selection.OrNull() is { } field && IsFree(field.Owner))
            || Array.Exists(_modifiers, Keys.Held)
            || (_isElsewhere && Array.Exists(_keys, Keys.Held));
    }

    /// <summary>False when nothing leads on, it isn't clear what does, or it would pay.</summary>
    public static bool TapFront()
    {
        var mark = Scenes.All<UIGoKey>().FirstOrDefault(static mark => !mark.pays && IsFree(mark.Owner));
        return (mark?.Owner ?? GoldenButton()) is { } button && !Pays(button) && UIFinger.Tap(button, UIFinger.OfKeys) is null;
    }

    private static bool HasWrittenWithin(float seconds) => FrameTime.RealNow - _wroteAt is >= 0 and var since && since < seconds;

    private static bool Pays(SceneObject button) =>
        button.Get<UIGoKey>()?.pays ?? button.Get<UICommonButton>() is { IsPriced: true };

    private static SceneObject? GoldenButton()
    {
        var buttons = Scenes.All<UISprite>().Where(static sprite => _golden.Contains(sprite.Sprite))
            .Select(static sprite => (sprite.Owner, Size: sprite.width * sprite.height))
            .Concat(Scenes.All<UICommonButton>().Where(static button => button.IsGold)
                .Select(static button => (button.Owner, Size: button.m_kTexBg.width * button.m_kTexBg.height)));
        var largest = buttons.Where(static button => IsFree(button.Owner)).GroupBy(static button => button.Size)
            .MaxBy(static size => size.Key)?.ToList();
        return largest is [var only] ? only.Owner : null;
    }

    private static bool IsFree(SceneObject button) => UIFinger.WhyNot(button) is null;
}
