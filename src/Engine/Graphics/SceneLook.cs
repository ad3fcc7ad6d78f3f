using System.Numerics;

namespace Engine;

/// <summary>Air and light of the current scene.</summary>
public sealed class SceneLook
{
    public bool Fog { get; set; }

    public Color FogColor { get; set; } = new(0.5f, 0.55f, 0.6f);

    public float FogStart { get; set; } = 50;

    public float FogEnd { get; set; } = 300;

    /// <summary>Light from the sky.</summary>
    public Color Ambient { get; set; } = new(0.42f, 0.5f, 0.66f);

    public Color SunColor { get; set; } = new(1.9f, 1.62f, 1.2f);

    /// <summary>The way the sunlight goes.</summary>
    public Vector3 SunDirection { get; set; } = Vector3.Normalize(new Vector3(0.55f, -0.8f, 0.45f));

    /// <summary>How dark the sun's shadows are; 0 draws none.</summary>
    public float Shadow { get; set; } = 1;

    /// <summary>Shadows are drawn this far around what the camera looks at.</summary>
    public float ShadowRange { get; set; } = 60;

    /// <summary>Light that comes back from below. Light adds up linearly and may exceed 1.</summary>
    public Color Ground { get; set; } = new(0.3f, 0.24f, 0.2f);

    /// <summary>How much of the light the picture takes in.</summary>
    public float Exposure { get; set; } = 0.8f;

    public float Saturation { get; set; } = 1.14f;

    /// <summary>How much brighter windows and lanterns are than their colour.</summary>
    public float Glow { get; set; } = 0.35f;

    public Color SkyTop { get; set; } = new Color32(0x7F, 0xB4, 0xC4);

    public Color SkyLow { get; set; } = new Color32(0xF6, 0xE3, 0xBC);

    public Color SkyHills { get; set; } = new Color32(0x4E, 0x7F, 0x86);

    /// <summary>Sun or moon.</summary>
    public Color SkyDisc { get; set; } = new Color32(0xFF, 0xE6, 0xA6);

    public bool Stars { get; set; }
}
