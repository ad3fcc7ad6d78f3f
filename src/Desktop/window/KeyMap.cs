using Engine;
using SDL;

namespace Desktop;

/// <summary>The engine's keys: letters by what the player's keyboard has there, all others by their place.</summary>
internal static class KeyMap
{
    private static readonly Dictionary<SDL_Scancode, Key> _keys = Build();

    public static Key Of(SDL_KeyboardEvent pressed) => pressed.key is >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z
        ? Key.A + (int)(pressed.key - SDL_Keycode.SDLK_A)
        : _keys.GetValueOrDefault(pressed.scancode);

    private static Dictionary<SDL_Scancode, Key> Build()
    {
        var keys = new Dictionary<SDL_Scancode, Key>
        {
            [SDL_Scancode.SDL_SCANCODE_0] = Key.D0,
            [SDL_Scancode.SDL_SCANCODE_AC_BACK] = Key.Escape,
            [SDL_Scancode.SDL_SCANCODE_ESCAPE] = Key.Escape,
            [SDL_Scancode.SDL_SCANCODE_RETURN] = Key.Enter,
            [SDL_Scancode.SDL_SCANCODE_SPACE] = Key.Space,
            [SDL_Scancode.SDL_SCANCODE_TAB] = Key.Tab,
            [SDL_Scancode.SDL_SCANCODE_BACKSPACE] = Key.Backspace,
            [SDL_Scancode.SDL_SCANCODE_DELETE] = Key.Delete,
            [SDL_Scancode.SDL_SCANCODE_INSERT] = Key.Insert,
            [SDL_Scancode.SDL_SCANCODE_HOME] = Key.Home,
            [SDL_Scancode.SDL_SCANCODE_END] = Key.End,
            [SDL_Scancode.SDL_SCANCODE_PAGEUP] = Key.PageUp,
            [SDL_Scancode.SDL_SCANCODE_PAGEDOWN] = Key.PageDown,
            [SDL_Scancode.SDL_SCANCODE_LEFT] = Key.Left,
            [SDL_Scancode.SDL_SCANCODE_RIGHT] = Key.Right,
            [SDL_Scancode.SDL_SCANCODE_UP] = Key.Up,
            [SDL_Scancode.SDL_SCANCODE_DOWN] = Key.Down,
            [SDL_Scancode.SDL_SCANCODE_LSHIFT] = Key.LeftShift,
            [SDL_Scancode.SDL_SCANCODE_RSHIFT] = Key.RightShift,
            [SDL_Scancode.SDL_SCANCODE_LCTRL] = Key.LeftControl,
            [SDL_Scancode.SDL_SCANCODE_RCTRL] = Key.RightControl,
            [SDL_Scancode.SDL_SCANCODE_LALT] = Key.LeftAlt,
            [SDL_Scancode.SDL_SCANCODE_RALT] = Key.RightAlt,
            [SDL_Scancode.SDL_SCANCODE_LGUI] = Key.LeftCommand,
            [SDL_Scancode.SDL_SCANCODE_RGUI] = Key.RightCommand,
            [SDL_Scancode.SDL_SCANCODE_CAPSLOCK] = Key.CapsLock,
            [SDL_Scancode.SDL_SCANCODE_APPLICATION] = Key.Menu,
            [SDL_Scancode.SDL_SCANCODE_MINUS] = Key.Minus,
            [SDL_Scancode.SDL_SCANCODE_EQUALS] = Key.Equal,
            [SDL_Scancode.SDL_SCANCODE_LEFTBRACKET] = Key.LeftBracket,
            [SDL_Scancode.SDL_SCANCODE_RIGHTBRACKET] = Key.RightBracket,
            [SDL_Scancode.SDL_SCANCODE_BACKSLASH] = Key.Backslash,
            [SDL_Scancode.SDL_SCANCODE_SEMICOLON] = Key.Semicolon,
            [SDL_Scancode.SDL_SCANCODE_APOSTROPHE] = Key.Quote,
            [SDL_Scancode.SDL_SCANCODE_GRAVE] = Key.Backquote,
            [SDL_Scancode.SDL_SCANCODE_COMMA] = Key.Comma,
            [SDL_Scancode.SDL_SCANCODE_PERIOD] = Key.Period,
            [SDL_Scancode.SDL_SCANCODE_SLASH] = Key.Slash,
            [SDL_Scancode.SDL_SCANCODE_KP_0] = Key.Pad0,
            [SDL_Scancode.SDL_SCANCODE_KP_PLUS] = Key.PadPlus,
            [SDL_Scancode.SDL_SCANCODE_KP_MINUS] = Key.PadMinus,
            [SDL_Scancode.SDL_SCANCODE_KP_MULTIPLY] = Key.PadTimes,
            [SDL_Scancode.SDL_SCANCODE_KP_DIVIDE] = Key.PadDivide,
            [SDL_Scancode.SDL_SCANCODE_KP_PERIOD] = Key.PadPeriod,
            [SDL_Scancode.SDL_SCANCODE_KP_ENTER] = Key.PadEnter,
        };
        Run(SDL_Scancode.SDL_SCANCODE_A, Key.A, 26);
        Run(SDL_Scancode.SDL_SCANCODE_1, Key.D1, 9);
        Run(SDL_Scancode.SDL_SCANCODE_F1, Key.F1, 12);
        Run(SDL_Scancode.SDL_SCANCODE_KP_1, Key.Pad1, 9);
        return keys;

        void Run(SDL_Scancode first, Key key, int count)
        {
            for (int i = 0; i < count; i++)
            {
                keys[first + i] = key + i;
            }
        }
    }
}
