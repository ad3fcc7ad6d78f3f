using System.Numerics;

namespace Engine;

/// <summary>Air and light of the current scene.</summary>
public sealed class SceneLook
{
    public bool Fog { get; set; }

    public Color FogColor { get; set; } = new(0.5f, 0.55f, 0.6f);

    public float FogStart { get; set; } = 50;

    public float FogEnd { get; set; } = 300;

    /// <summary>Light from all around.</summary>
    public Color Ambient { get; set; } = new(0.45f, 0.47f, 0.52f);

    public Color SunColor { get; set; } = new(1, 0.96f, 0.88f);

    /// <summary>The way the sunlight goes.</summary>
    public Vector3 SunDirection { get; set; } = Vector3.Normalize(new Vector3(-0.4f, -1, 0.5f));

    /// <summary>How dark the sun's shadows are; 0 draws none.</summary>
    public float Shadow { get; set; } = 0.6f;

    /// <summary>Shadows are drawn this far around what the camera looks at.</summary>
    public float ShadowRange { get; set; } = 60;
}
