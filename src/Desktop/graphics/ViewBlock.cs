using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Camera, light and air as all shaders read them.</summary>
internal sealed unsafe class ViewBlock : IDisposable
{
    private const int MostLamps = 128;

    /// <summary>Cameras give depth from 0 to 1, the card wants -1 to 1.</summary>
    private static readonly Matrix4x4 _toDeviceDepth = new(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 2, 0, 0, 0, -1, 1);

    /// <summary>From -1 to 1 in x and y to 0 to 1.</summary>
    private static readonly Matrix4x4 _toTexture = new(.5f, 0, 0, 0, 0, .5f, 0, 0, 0, 0, 1, 0, .5f, .5f, 0, 1);

    private readonly GL _gl;
    private readonly uint _buffer;
    private Values _values;

    [InlineArray(MostLamps)]
    private struct Lamps
    {
        private Vector4 _first;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct Values
    {
        public Matrix4x4 ViewProjection;
        public Matrix4x4 ToShadow;
        public Vector4 Eye;
        public Vector4 SunWay;
        public Vector4 SunLight;
        public Vector4 SkyLight;
        public Vector4 GroundLight;
        public Vector4 FogLight;
        public Vector4 Forward;
        public Vector4 Air;
        public Lamps LampPlace;
        public Lamps LampLight;
    }

    public ViewBlock(GL gl)
    {
        _gl = gl;
        _buffer = gl.GenBuffer();
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, ShaderProgram.ViewBlock, _buffer);
    }

    /// <summary>What the sun sees, while its picture is drawn.</summary>
    public void AimAt(in Matrix4x4 viewProjection)
    {
        _values.ViewProjection = viewProjection * _toDeviceDepth;
        Send();
    }

    public void Fill(CameraView view, bool shadows)
    {
        Take(view, shadows);
        Send();
    }

    /// <summary>For the flat picture of a figure: the light of the view without lamps, shadows and air.</summary>
    public void FillForFigure(CameraView view, in Matrix4x4 viewProjection, Vector3 forward)
    {
        Take(view, false);
        _values.Forward = default;
        _values.Eye = new(forward * -1e5f, 0);
        AimAt(viewProjection);
    }

    /// <summary>The lamps that are looked at for every pixel.</summary>
    public static int LiveLamps(CameraView view) => Math.Min(view.SeenLamps, Quality.Level > 1 ? 48 : 24);

    public static int Halos(CameraView view) => Math.Min(view.SeenLamps, MostLamps);

    /// <summary>Changes with everything that colours a figure, but for the lamps.</summary>
    public static int LightOf(SceneLook look) =>
        HashCode.Combine(look.SunColor, look.SunDirection, look.Ambient, look.Ground, look.Exposure, look.Saturation, look.Glow);

    /// <summary>Changes with the lamps too, in whatever order they come.</summary>
    public static int LightOf(CameraView view)
    {
        int light = LightOf(view.Look);
        foreach (var lamp in view.Lamps)
        {
            light += lamp.GetHashCode();
        }

        return light;
    }

    public void Dispose() => _gl.DeleteBuffer(_buffer);

    private void Take(CameraView view, bool shadows)
    {
        var look = view.Look;
        ref var to = ref _values;
        to.ViewProjection = view.ViewProjection * _toDeviceDepth;
        to.ToShadow = view.ShadowView * _toTexture;
        to.Eye = new(view.Position, FrameTime.Now % 3600);
        to.SunWay = new(-Vector3.Normalize(look.SunDirection), shadows ? look.Shadow : 0);
        to.SunLight = Light(look.SunColor, look.Exposure);
        to.SkyLight = Light(look.Ambient, look.Saturation);
        to.GroundLight = Light(look.Ground, LiveLamps(view));
        var fog = look.FogColor;
        to.FogLight = new(Linear(fog.R), Linear(fog.G), Linear(fog.B), look.FogStart);
        to.Forward = new(view.Forward, look.Fog ? 1 / MathF.Max(.01f, look.FogEnd - look.FogStart) : 0);
        to.Air = new(look.Glow, 1.2f / SunPicture.Size, Math.Min(view.Lamps.Count, MostLamps), 0);
        for (int i = 0; i < view.Lamps.Count && i < MostLamps; i++)
        {
            var lamp = view.Lamps[i];
            to.LampPlace[i] = new(lamp.Position, lamp.Reach);
            to.LampLight[i] = Light(lamp.Light, lamp.Halo);
        }
    }

    private void Send()
    {
        _gl.BindBuffer(BufferTargetARB.UniformBuffer, _buffer);
        fixed (Values* values = &_values)
        {
            _gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)sizeof(Values), values, BufferUsageARB.StreamDraw);
        }
    }

    private static Vector4 Light(Color light, float w) => new(light.R, light.G, light.B, w);

    private static float Linear(float shown) => MathF.Pow(shown, 2.2f);
}
