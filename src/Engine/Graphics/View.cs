namespace Engine;

/// <summary>Size of the picture in whole pixels.</summary>
public static class View
{
    public static event Action? Resized;

    public static int Width { get; private set; } = 1136;

    public static int Height { get; private set; } = 640;

    public static void SetSize(int width, int height)
    {
        GameLoop.Window.SetSize(width, height);
        Follow(GameLoop.Window);
    }

    /// <summary>Takes over the size of the window.</summary>
    internal static void Follow(IWindow window)
    {
        if (window.Width <= 0 || window.Height <= 0 || (window.Width == Width && window.Height == Height))
        {
            return;
        }
        Width = window.Width;
        Height = window.Height;
        Safely.Raise(Resized);
    }
}
