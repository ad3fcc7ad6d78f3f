using System.Numerics;

namespace Engine;

public enum ClearKind
{
    Sky,
    Color,

    /// <summary>Keeps the picture and draws on top of it.</summary>
    Depth,
    Nothing,
}

/// <summary>One camera's picture, as the device gets it. The same object is filled again each time.</summary>
public sealed class CameraView
{
    /// <summary>Looks along +z with x to the right; depth in the picture goes from 0 to 1.</summary>
    public Matrix4x4 View { get; internal set; }

    public Matrix4x4 Projection { get; internal set; }

    public Matrix4x4 ViewProjection { get; internal set; }

    public Vector3 Position { get; internal set; }

    public Vector3 Right { get; internal set; }

    public Vector3 Up { get; internal set; }

    public Vector3 Forward { get; internal set; }

    public ClearKind Clear { get; internal set; }

    public Color Back { get; internal set; }

    /// <summary>Null draws on the screen.</summary>
    public RenderTarget? Target { get; internal set; }

    /// <summary>In pixels.</summary>
    public int Width { get; internal set; }

    public int Height { get; internal set; }

    /// <summary>How much of the last picture stays, 0 to 1; see <see cref="MotionBlur"/>.</summary>
    public float Blur { get; internal set; }

    public SceneLook Look { get; internal set; } = new();

    /// <summary>Far things are as large as near ones.</summary>
    public bool Flat { get; internal set; }

    /// <summary>All lamps of the scene. Those that shine into the picture come first, nearest first.</summary>
    public List<LampLight> Lamps { get; } = [];

    /// <summary>How many of the lamps shine into the picture.</summary>
    public int SeenLamps { get; internal set; }

    public DrawList Items { get; } = new();

    /// <summary>What throws shadows into the picture. Empty when none are drawn.</summary>
    public DrawList Casters { get; } = new();

    /// <summary>From the world to the sun's picture of the casters: x and y from -1 to 1, depth from 0 to 1.</summary>
    public Matrix4x4 ShadowView { get; internal set; }

    public Frustum Frustum { get; } = new();

    /// <summary>What the sun's picture holds.</summary>
    public Frustum ShadowFrustum { get; } = new();
}
