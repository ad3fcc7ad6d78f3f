using System.Numerics;

namespace Engine;

public enum BlendMode
{
    /// <summary>Covers what is behind.</summary>
    Opaque,

    /// <summary>Covers or leaves out, by alpha.</summary>
    Cutout,
    Alpha,

    /// <summary>Adds light.</summary>
    Additive,
}

/// <summary>
/// How a surface is drawn, known by name. What belongs to a name stands here;
/// the program that the device runs for it is the device's own.
/// </summary>
public sealed class Shader : Asset
{
    public const string Fallback = "Unlit/Texture";

    /// <summary>Values that all materials share, such as "_ShadowColor".</summary>
    public static ShaderValues Shared { get; } = new();

    /// <summary>Shaders of a higher <see cref="Detail"/> draw in their plain form.</summary>
    public static int MaxDetail { get; set; } = int.MaxValue;

    public BlendMode Blend { get; init; }

    /// <summary>Takes sun, ambient light and shadows.</summary>
    public bool Lit { get; init; }

    public bool TwoSided { get; init; }

    /// <summary>Hidden by nearer things.</summary>
    public bool DepthTest { get; init; } = true;

    public bool DepthWrite { get; init; } = true;

    /// <summary>Low numbers are drawn first.</summary>
    public int Queue { get; init; } = 2000;

    public int Detail { get; init; }

    /// <summary>Looks different from frame to frame, though nothing about it changes.</summary>
    public bool Moves { get; init; }

    public bool Supported => GameLoop.Graphics.Supports(this);

    /// <summary>The shader that comes with the engine under that name, or null.</summary>
    public static Shader? BuiltIn(string name) => ShaderTable.Find(name);

    public static void SetShared(string property, float value) => Shared.Set(property, value);

    public static void SetShared(string property, Color value) => Shared.Set(property, value);

    public static void SetShared(string property, Vector4 value) => Shared.Set(property, value);

    public static void SetShared(string property, Matrix4x4 value) => Shared.Set(property, value);

    public static void SetShared(string property, Texture? value) => Shared.Set(property, value);
}
