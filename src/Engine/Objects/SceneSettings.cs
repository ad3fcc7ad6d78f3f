using System.Numerics;

namespace Engine;

/// <summary>Gives a scene its air and light when the scene is made.</summary>
public sealed class SceneSettings : Component
{
    private readonly SceneLook _look = new();

    [Layout(Optional = true)] public bool Fog { get => _look.Fog; set => _look.Fog = value; }

    [Layout(Optional = true)] public Color FogColor { get => _look.FogColor; set => _look.FogColor = value; }

    [Layout(Optional = true)] public float FogStart { get => _look.FogStart; set => _look.FogStart = value; }

    [Layout(Optional = true)] public float FogEnd { get => _look.FogEnd; set => _look.FogEnd = value; }

    [Layout(Optional = true)] public Color Ambient { get => _look.Ambient; set => _look.Ambient = value; }

    [Layout(Optional = true)] public Color SunColor { get => _look.SunColor; set => _look.SunColor = value; }

    [Layout(Optional = true)] public Vector3 SunDirection { get => _look.SunDirection; set => _look.SunDirection = value; }

    [Layout(Optional = true)] public float Shadow { get => _look.Shadow; set => _look.Shadow = value; }

    [Layout(Optional = true)] public float ShadowRange { get => _look.ShadowRange; set => _look.ShadowRange = value; }

    [Layout(Optional = true)] public Color Ground { get => _look.Ground; set => _look.Ground = value; }

    [Layout(Optional = true)] public float Exposure { get => _look.Exposure; set => _look.Exposure = value; }

    [Layout(Optional = true)] public float Saturation { get => _look.Saturation; set => _look.Saturation = value; }

    [Layout(Optional = true)] public float Glow { get => _look.Glow; set => _look.Glow = value; }

    [Layout(Optional = true)] public Color SkyTop { get => _look.SkyTop; set => _look.SkyTop = value; }

    [Layout(Optional = true)] public Color SkyLow { get => _look.SkyLow; set => _look.SkyLow = value; }

    [Layout(Optional = true)] public Color SkyHills { get => _look.SkyHills; set => _look.SkyHills = value; }

    [Layout(Optional = true)] public Color SkyDisc { get => _look.SkyDisc; set => _look.SkyDisc = value; }

    [Layout(Optional = true)] public bool Stars { get => _look.Stars; set => _look.Stars = value; }

    protected override void OnCreated() => Scenes.Look = _look;
}
