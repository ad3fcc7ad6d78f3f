using System.Numerics;
using Engine;

namespace Client;

/// <summary>Asks for a picture of the area around an object.</summary>
public class UT_CaptureCameraParam(SceneObject go, Vector2 size, string filename, int mask, string key)
{
    public SceneObject go = go;

    /// <summary>In the units of the object's parent.</summary>
    public Vector2 size = size;

    /// <summary>Under the persistent data directory; empty for no file.</summary>
    public string filename = filename;

    /// <summary>One bit for each layer to draw.</summary>
    public int mask = mask;

    /// <summary>The picture is kept and announced under this key.</summary>
    public string key = key;
}
