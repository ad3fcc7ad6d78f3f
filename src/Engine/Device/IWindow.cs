namespace Engine;

/// <summary>What the mouse shows about the thing under it.</summary>
public enum PointerShape { Arrow, Hand, Text }

/// <summary>The window that the picture stands in.</summary>
public interface IWindow
{
    /// <summary>In pixels.</summary>
    int Width { get; }

    int Height { get; }

    string Title { get; set; }

    bool FullScreen { get; set; }

    /// <summary>Hidden or left for another program.</summary>
    bool InBackground { get; }

    string Clipboard { get; set; }

    PointerShape Pointer { get; set; }

    void SetSize(int width, int height);

    /// <summary>Hands over what has happened. Closing calls <see cref="GameLoop.Quit"/>.</summary>
    void ReadEvents(InputQueue into);

    /// <summary>
    /// Text comes in from now on. An input method opens next to the area, in pixels from the lower left; later calls move it.
    /// </summary>
    void StartTyping(Rect area);

    void StopTyping();

    /// <summary>Shows the frame.</summary>
    void Present();
}

/// <summary>No window: a picture of a set size that nobody sees.</summary>
public sealed class NullWindow : IWindow
{
    public int Width { get; private set; } = 1136;

    public int Height { get; private set; } = 640;

    public string Title { get; set; } = "";

    public bool FullScreen { get; set; }

    public bool InBackground { get; set; }

    public string Clipboard { get; set; } = "";

    public PointerShape Pointer { get; set; }

    public void SetSize(int width, int height) => (Width, Height) = (width, height);

    public void ReadEvents(InputQueue into) { }

    public void StartTyping(Rect area) { }

    public void StopTyping() { }

    public void Present() { }
}
