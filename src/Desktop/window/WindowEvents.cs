using System.Numerics;
using Engine;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Translates what SDL reports into the engine's input.</summary>
internal sealed unsafe class WindowEvents(GameWindow window)
{
    /// <summary>In nanoseconds. Nobody presses a mouse button again so soon after letting go of it.</summary>
    private const ulong ShortestPause = 10_000_000;

    /// <summary>The mouse is finger 0; real ones count from 1 in the order in which they came down.</summary>
    private readonly List<SDL_FingerID> _fingers = [];
    private Vector2 _mouse;
    private ulong _releasedAt;

    public void Read(InputQueue into)
    {
        SDL_Event happened;
        while (SDL_PollEvent(&happened))
        {
            Take(in happened, into);
        }
    }

    private void Take(in SDL_Event happened, InputQueue into)
    {
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                GameLoop.Quit();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
                window.Refresh();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                Camera.DrawAnew();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
            case SDL_EventType.SDL_EVENT_WINDOW_HIDDEN:
            case SDL_EventType.SDL_EVENT_WILL_ENTER_BACKGROUND:
                window.InBackground = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
            case SDL_EventType.SDL_EVENT_WINDOW_SHOWN:
            case SDL_EventType.SDL_EVENT_DID_ENTER_FOREGROUND:
                window.InBackground = false;
                break;

            // Fingers report themselves; the mouse that SDL makes up for them would be a second touch.
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when happened.motion.which != SDL_TOUCH_MOUSEID:
                _mouse = At(happened.motion.x, happened.motion.y);
                into.Move(_mouse);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE:
                into.Move(new Vector2(-1));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when happened.button.which != SDL_TOUCH_MOUSEID
                && happened.button.button == 1:
                // Under X11 a very short click, like the tap on a touchpad, can be reported twice.
                if (happened.button.timestamp > _releasedAt + ShortestPause)
                {
                    into.Press(At(happened.button.x, happened.button.y));
                }

                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when happened.button.which != SDL_TOUCH_MOUSEID
                && happened.button.button == 1:
                _releasedAt = happened.button.timestamp;
                into.Release(At(happened.button.x, happened.button.y));
                break;

            // This already goes the way that the player has set for all programs; "flipped" only tells which.
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                into.Wheel(happened.wheel.y);
                break;

            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                into.Press(At(happened.tfinger), Finger(happened.tfinger.fingerID));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                into.Move(At(happened.tfinger), Finger(happened.tfinger.fingerID));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                into.Release(At(happened.tfinger), Finger(happened.tfinger.fingerID));
                Lift(happened.tfinger.fingerID);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                into.CancelTouch(Finger(happened.tfinger.fingerID));
                Lift(happened.tfinger.fingerID);
                break;

            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                PressKey(happened.key, into);
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                if (KeyMap.Of(happened.key) is not Key.None and var up)
                {
                    into.KeyUp(up);
                }

                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                into.Type(happened.text.GetText() ?? "");
                break;

            // Under Wayland an input method leaves it to the program to show this.
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                into.Compose(happened.edit.GetText() ?? "");
                break;
        }
    }

    private void PressKey(SDL_KeyboardEvent key, InputQueue into)
    {
        bool alt = (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0;
        if (key.scancode == SDL_Scancode.SDL_SCANCODE_F11 || (alt && key.scancode == SDL_Scancode.SDL_SCANCODE_RETURN))
        {
            if (!key.repeat)
            {
                window.FullScreen = !window.FullScreen;
            }

            return;
        }

        if (KeyMap.Of(key) is not Key.None and var down)
        {
            into.KeyDown(down);
        }
    }

    private int Finger(SDL_FingerID id)
    {
        int place = _fingers.IndexOf(id);
        if (place < 0)
        {
            place = _fingers.IndexOf(default);
            if (place < 0)
            {
                place = _fingers.Count;
                _fingers.Add(id);
            }

            _fingers[place] = id;
        }

        return place + 1;
    }

    private void Lift(SDL_FingerID id) => _fingers[_fingers.IndexOf(id)] = default;

    private Vector2 At(float x, float y) => new(x * window.Density, window.Height - (y * window.Density));

    private Vector2 At(SDL_TouchFingerEvent finger) => new(finger.x * window.Width, (1 - finger.y) * window.Height);
}
