using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using SDL;
using Xunit;
using static SDL.SDL3;

namespace Desktop.Tests;

public unsafe class WindowTests : ScreenTest
{
    private static void Send(SDL_Event happened) => SDL_PushEvent(&happened);

    [Fact]
    public void MouseKeysAndTextArrive()
    {
        GameLoop.Tick(0);
        Send(new SDL_Event { motion = new SDL_MouseMotionEvent { type = SDL_EventType.SDL_EVENT_MOUSE_MOTION, x = 30, y = 60 } });
        Send(new SDL_Event
        {
            button = new SDL_MouseButtonEvent { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = 1, x = 30, y = 60 },
        });
        Send(new SDL_Event
        {
            key = new SDL_KeyboardEvent { type = SDL_EventType.SDL_EVENT_KEY_DOWN, scancode = SDL_Scancode.SDL_SCANCODE_D },
        });
        nint text = Marshal.StringToCoTaskMemUTF8("渡口");
        Send(new SDL_Event { text = new SDL_TextInputEvent { type = SDL_EventType.SDL_EVENT_TEXT_INPUT, text = (byte*)text } });
        GameLoop.Tick(0);
        Assert.Equal(new Vector2(30, Height - 60), Pointer.Position);
        Assert.True(Pointer.Pressed);
        Assert.True(Keys.Held(Key.D));
        Assert.Equal("渡口", Keys.Typed);
        Marshal.FreeCoTaskMem(text);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(60, 2)]
    public void AShortClickThatIsReportedTwiceCountsOnce(uint millisecondsBetween, int expected)
    {
        ulong time = 1_000_000_000;
        int presses = 0;
        for (int i = 0; i < 2; i++)
        {
            Send(Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, time));
            Send(Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, time));
            time += millisecondsBetween * 1_000_000;
        }

        for (int frame = 0; frame < 6; frame++)
        {
            GameLoop.Tick(0);
            presses += Pointer.Pressed ? 1 : 0;
        }

        Assert.Equal((expected, false), (presses, Pointer.Held));

        static SDL_Event Button(SDL_EventType type, ulong at) =>
            new() { button = new SDL_MouseButtonEvent { type = type, timestamp = at, button = 1 } };
    }

    [Fact]
    public void FingersAreToldApart()
    {
        Send(Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 71, .5f, .5f));
        Send(Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 72, .25f, .25f));
        GameLoop.Tick(0);
        Assert.Equal([new(320, 180), new(160, 270)], Pointer.Touches.Select(t => t.Position));
        Send(Finger(SDL_EventType.SDL_EVENT_FINGER_UP, 71, .5f, .5f));
        GameLoop.Tick(0);
        GameLoop.Tick(0);
        Assert.Equal(new Vector2(160, 270), Assert.Single(Pointer.Touches).Position);
    }

    /// <summary>A German keyboard has Z where an American one has Y. Russian letters go by their place.</summary>
    [Theory]
    [InlineData(SDL_Scancode.SDL_SCANCODE_Y, SDL_Keycode.SDLK_Z, Key.Z)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_Z, (SDL_Keycode)'я', Key.Z)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_RETURN, SDL_Keycode.SDLK_RETURN, Key.Enter)]
    public void LettersAreWhatThePlayersKeyboardSays(SDL_Scancode place, SDL_Keycode letter, Key expected)
    {
        Send(new SDL_Event
        {
            key = new SDL_KeyboardEvent { type = SDL_EventType.SDL_EVENT_KEY_DOWN, scancode = place, key = letter },
        });
        GameLoop.Tick(0);
        Assert.True(Keys.Pressed(expected));
    }

    [Fact]
    public void TheWheelTurnsAsThePlayerHasSetIt()
    {
        Send(new SDL_Event
        {
            wheel = new SDL_MouseWheelEvent
            {
                type = SDL_EventType.SDL_EVENT_MOUSE_WHEEL,
                y = -1,
                direction = SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED,
            },
        });
        GameLoop.Tick(0);
        Assert.Equal(-1, Pointer.Wheel);
    }

    [Fact]
    public void TheNextStartFindsFullScreenOrWindowAsChosen()
    {
        foreach (var isFull in new[] { true, false })
        {
            Window.FullScreen = isFull;
            Assert.Equal((isFull, isFull), (Window.FullScreen, WindowPlace.Kept().IsFullScreen));
        }
    }

    [Fact]
    public void ALargerWindowShowsMore()
    {
        GameLoop.Tick(0);
        View.SetSize(900, 360);
        GameLoop.Tick(0);
        Assert.Equal((900, 360), (View.Width, Camera.PixelHeight));
        Assert.Equal(900, Texture.FromScreen(new Rect(0, 0, 900, 360)).Width);
        Assert.Equal(Silk.NET.OpenGL.GLEnum.NoError, Window.Gl.GetError());
    }

    [Fact]
    public void ClosingEndsTheGame()
    {
        Send(new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT });
        GameLoop.Tick(0);
        Assert.True(GameLoop.HasQuit);
    }

    private static SDL_Event Finger(SDL_EventType type, ulong id, float x, float y) =>
        new() { tfinger = new SDL_TouchFingerEvent { type = type, fingerID = (SDL_FingerID)id, x = x, y = y } };
}
