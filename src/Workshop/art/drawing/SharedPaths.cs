using SkiaSharp;

namespace Workshop;

internal static class SharedPaths
{
    /// <summary>
    /// Makes a path safe to be read by several threads. Skia puts changes off until the first read and then swaps the native
    /// path, so of two first readers one would use what the other has just freed.
    /// </summary>
    public static SKPath Settled(this SKPath path)
    {
        _ = path.Handle;
        return path;
    }
}
