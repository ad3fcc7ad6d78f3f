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

    protected override void OnCreated() => Scenes.Look = _look;
}
