using System.Globalization;
using Engine;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Where a window stands on the desktop, in its own units.</summary>
/// <param name="Corner">The upper left one; without it the desktop finds a place.</param>
public sealed unsafe record WindowPlace(int Width, int Height, (int X, int Y)? Corner = null, bool IsFullScreen = false)
{
    private const string AreaKey = "Window.Area";
    private const string FullScreenKey = "Window.FullScreen";
    private const float ShareOfScreen = 2 / 3f;

    /// <summary>How much of a window's upper edge has to be in sight, so that it can be dragged.</summary>
    private const float Grip = 100;

    private static readonly Rect _smallest = new(0, 0, 1136, 640);

    /// <summary>As the player left it.</summary>
    public static WindowPlace Kept()
    {
        var area = Choose(Read(Prefs.Text(AreaKey)), Screens());
        return new WindowPlace((int)area.Width, (int)area.Height, ((int)area.X, (int)area.Y), Prefs.Int(FullScreenKey) != 0);
    }

    /// <summary>Without an area, the one kept before stays.</summary>
    public static void Keep(Rect? area, bool isFullScreen)
    {
        Prefs.Set(FullScreenKey, isFullScreen ? 1 : 0);
        if (area is { } a)
        {
            Prefs.Set(AreaKey, FormattableString.Invariant($"{a.X:f0} {a.Y:f0} {a.Width:f0} {a.Height:f0}"));
        }
    }

    /// <summary>
    /// The kept place where it can still be seen, else the middle of the main screen:
    /// that place may have been on one that is gone.
    /// </summary>
    /// <param name="screens">The main one first.</param>
    public static Rect Choose(Rect? kept, IReadOnlyList<Rect> screens)
    {
        var main = screens[0];
        if (kept is not { } old)
        {
            return Centre(Math.Max(main.Width * ShareOfScreen, _smallest.Width),
                Math.Max(main.Height * ShareOfScreen, _smallest.Height));
        }

        var edge = old with { Height = 1 };
        foreach (var screen in screens)
        {
            if (edge.Intersect(screen) is { Width: >= Grip, Height: > 0 })
            {
                var (width, height) = (Math.Min(old.Width, screen.Width), Math.Min(old.Height, screen.Height));

                // One that doesn't fit any more is moved, too, so that nothing of it stands out.
                return width == old.Width && height == old.Height ? old : new Rect(
                    Math.Clamp(old.X, screen.X, screen.X + screen.Width - width),
                    Math.Clamp(old.Y, screen.Y, screen.Y + screen.Height - height), width, height);
            }
        }

        return Centre(old.Width, old.Height);

        Rect Centre(float width, float height)
        {
            (width, height) = (MathF.Round(Math.Min(width, main.Width)), MathF.Round(Math.Min(height, main.Height)));
            return new Rect(MathF.Round(main.Centre.X - (width / 2)), MathF.Round(main.Centre.Y - (height / 2)), width, height);
        }
    }

    private static Rect? Read(string text)
    {
        var numbers = text.Split(' ')
            .Select(static word => int.TryParse(word, CultureInfo.InvariantCulture, out int number) ? number : 0).ToList();
        return numbers is [var x, var y, > 0 and var width, > 0 and var height] ? new Rect(x, y, width, height) : null;
    }

    /// <summary>What the desktop's own bars leave of them.</summary>
    private static List<Rect> Screens()
    {
        using var found = SDL_GetDisplays();
        var main = SDL_GetPrimaryDisplay();
        var screens = new List<Rect>();
        for (int i = 0; i < (found?.Count ?? 0); i++)
        {
            SDL_Rect area;
            if (SDL_GetDisplayUsableBounds(found![i], &area))
            {
                screens.Insert(found[i] == main ? 0 : screens.Count, new Rect(area.x, area.y, area.w, area.h));
            }
        }

        return screens.Count > 0 ? screens : [_smallest];
    }
}
