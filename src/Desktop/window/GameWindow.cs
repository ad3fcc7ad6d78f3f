using Engine;
using SDL;
using Silk.NET.OpenGL;
using SkiaSharp;
using static SDL.SDL3;

namespace Desktop;

/// <summary>A window with an OpenGL 3.3 context, on the thread that made it.</summary>
public sealed unsafe class GameWindow : IWindow, IDisposable
{
    /// <summary>The screens are laid out for wide pictures.</summary>
    private const float NarrowestShape = 4 / 3f;
    private const float WidestShape = 4;

    private const ulong LongestFrameNanoseconds = 1_000_000_000;

    private readonly WindowEvents _events;
    private SDL_Window* _window;
    private SDL_GLContextState* _context;
    private nint _lastFrame;
    private SDL_Cursor* _hand, _beam;

    /// <exception cref="DisplayException">There is no display or no OpenGL 3.3; the message is for the player.</exception>
    public GameWindow(string title, int width, int height, bool offscreen)
        : this(title, () => new WindowPlace(width, height), offscreen)
    {
    }

    /// <param name="choose">Asked once the screens are known.</param>
    /// <exception cref="DisplayException">There is no display or no OpenGL 3.3; the message is for the player.</exception>
    public GameWindow(string title, Func<WindowPlace> choose, bool offscreen = false)
    {
        _events = new WindowEvents(this);

        // Task bar and volume control would call it "dotnet".
        SDL_SetAppMetadata(title, null, title);
        if (offscreen)
        {
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        }

        // A pen already comes as the mouse; as a finger too it would press everything twice.
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0"u8);
        Begin();
        var place = choose();
        if (!Open(title, place))
        {
            // Small boards and some virtual machines have older drivers. There the processor can draw.
            Dispose();
            SDL_setenv_unsafe("LIBGL_ALWAYS_SOFTWARE"u8, "1"u8, 1);
            Begin();
            if (!Open(title, place))
            {
                string reason = SDL_GetError() ?? "";
                Dispose();
                throw new DisplayException($"The graphics driver doesn't support OpenGL 3.3 ({reason}).");
            }
        }

        SDL_SetWindowMinimumSize(_window, 568, 320);
        if (!offscreen)
        {
            SDL_SetWindowAspectRatio(_window, MathF.Min(NarrowestShape, (float)place.Width / place.Height), WidestShape);
        }

        if (place.Corner is { } corner)
        {
            SDL_SetWindowPosition(_window, corner.X, corner.Y);
        }

        SDL_ShowWindow(_window);
        if (place.IsFullScreen)
        {
            FullScreen = true;
        }
        else if (!offscreen)
        {
            ShowTitleBar();
        }

        SDL_GL_SetSwapInterval(offscreen ? 0 : 1);
        Gl = GL.GetApi(name => SDL_GL_GetProcAddress(name));
        Refresh();

        // Plum instead of whatever lay in memory, until there is a picture.
        Gl.ClearColor(.11f, .05f, .06f, 1);
        Gl.Clear(ClearBufferMask.ColorBufferBit);
        Present();
    }

    public GL Gl { get; } = null!;

    /// <summary>Size in pixels, which on a dense screen are more than the window's own units.</summary>
    public int Width { get; private set; }

    public int Height { get; private set; }

    /// <summary>Pixels per unit of mouse positions.</summary>
    public float Density { get; private set; } = 1;

    public bool FullScreen
    {
        get => SDL_GetWindowFlags(_window).HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
        set
        {
            KeepPlace();
            SDL_SetWindowFullscreen(_window, value);
            SDL_SyncWindow(_window);
            KeepPlace();
        }
    }

    public string Title
    {
        get => SDL_GetWindowTitle(_window) ?? "";
        set => SDL_SetWindowTitle(_window, value);
    }

    public bool InBackground { get; internal set; }

    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public PointerShape Pointer
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                SDL_SetCursor(value == PointerShape.Arrow ? SDL_GetDefaultCursor() : Cursor(value));
            }
        }
    }

    public void SetSize(int width, int height)
    {
        SDL_SetWindowSize(_window, (int)MathF.Round(width / Density), (int)MathF.Round(height / Density));
        SDL_SyncWindow(_window);
        Refresh();
    }

    /// <summary>The next start's window opens where this one is now, see <see cref="WindowPlace.Kept"/>.</summary>
    public void KeepPlace()
    {
        const SDL_WindowFlags Elsewhere = SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED
            | SDL_WindowFlags.SDL_WINDOW_MINIMIZED;
        Rect? area = null;
        if ((SDL_GetWindowFlags(_window) & Elsewhere) == 0)
        {
            int x, y, width, height;
            SDL_GetWindowPosition(_window, &x, &y);
            SDL_GetWindowSize(_window, &width, &height);
            area = new Rect(x, y, width, height);
        }

        WindowPlace.Keep(area, FullScreen);
    }

    /// <summary>What stands for the game in the task bar.</summary>
    public void SetIcon(SKBitmap icon)
    {
        var surface = SDL_CreateSurfaceFrom(icon.Width, icon.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, icon.GetPixels(),
            icon.RowBytes);
        SDL_SetWindowIcon(_window, surface);
        SDL_DestroySurface(surface);
    }

    public void ReadEvents(InputQueue into) => _events.Read(into);

    /// <summary>Reads the size again after the window changed.</summary>
    public void Refresh()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        (Width, Height) = (Math.Max(1, width), Math.Max(1, height));
        Density = SDL_GetWindowPixelDensity(_window) is > 0 and var density ? density : 1;
    }

    /// <summary>
    /// Waits for the frame before this one: a driver that falls behind would pile frames up,
    /// each with its memory and its delay.
    /// </summary>
    public void Present()
    {
        SDL_GL_SwapWindow(_window);
        if (_lastFrame != 0)
        {
            Gl.ClientWaitSync(_lastFrame, SyncObjectMask.Bit, LongestFrameNanoseconds);
            Gl.DeleteSync(_lastFrame);
        }

        _lastFrame = Gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None);
    }

    public void StartTyping(Rect area)
    {
        var place = new SDL_Rect
        {
            x = (int)(area.X / Density),
            y = (int)((Height - area.Y - area.Height) / Density),
            w = (int)(area.Width / Density),
            h = (int)(area.Height / Density),
        };
        SDL_SetTextInputArea(_window, &place, 0);
        if (!SDL_TextInputActive(_window))
        {
            SDL_StartTextInput(_window);
        }
    }

    public void StopTyping() => SDL_StopTextInput(_window);

    /// <summary>The frame is only known once the window is shown; without its title bar in sight nobody can move it.</summary>
    private void ShowTitleBar()
    {
        SDL_SyncWindow(_window);
        int x, y, width, height, top;
        SDL_Rect screen;
        if (!SDL_GetWindowBordersSize(_window, &top, null, null, null)
            || !SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(_window), &screen))
        {
            return;
        }

        SDL_GetWindowPosition(_window, &x, &y);
        SDL_GetWindowSize(_window, &width, &height);
        if (y < screen.y + top)
        {
            SDL_SetWindowSize(_window, width, Math.Min(height, screen.h - top));
            SDL_SetWindowPosition(_window, x, screen.y + top);
            SDL_SyncWindow(_window);
        }
    }

    private static void Begin()
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            throw new DisplayException($"No display was found ({SDL_GetError()}). Use --offscreen to run without one.");
        }
    }

    private bool Open(string title, WindowPlace place)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, (int)SDL_GLContextFlag.SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);

        // It appears when it stands where it belongs.
        _window = SDL_CreateWindow(title, place.Width, place.Height, SDL_WindowFlags.SDL_WINDOW_OPENGL
            | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY
            | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        _context = _window == null ? null : SDL_GL_CreateContext(_window);
        return _context != null;
    }

    private SDL_Cursor* Cursor(PointerShape shape) => shape == PointerShape.Hand
        ? _hand = _hand == null ? SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER) : _hand
        : _beam = _beam == null ? SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT) : _beam;

    public void Dispose()
    {
        if (_context != null)
        {
            SDL_GL_DestroyContext(_context);
            _context = null;
        }

        if (_window != null)
        {
            SDL_DestroyWindow(_window);
            _window = null;
        }

        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }
}
