using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>How pixels meet the picture. Only what differs from the last item is sent to the card.</summary>
internal sealed class DrawState(GL gl)
{
    private bool? _blend;
    private bool? _test;
    private bool? _write;
    private bool? _cull;
    private bool? _mirrored;

    public void Take(Shader shader, bool mirrored)
    {
        Set(ref _blend, shader.Blend is BlendMode.Alpha or BlendMode.Additive, EnableCap.Blend);
        Set(ref _test, shader.DepthTest, EnableCap.DepthTest);
        Set(ref _cull, !shader.TwoSided, EnableCap.CullFace);
        Write(shader.DepthWrite);
        if (_mirrored != mirrored)
        {
            _mirrored = mirrored;
            gl.FrontFace(mirrored ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
        }
    }

    /// <summary>Solid, nearest first, seen from both sides: what the sun's picture needs.</summary>
    public void TakeSolid()
    {
        Set(ref _blend, false, EnableCap.Blend);
        Set(ref _test, true, EnableCap.DepthTest);
        Set(ref _cull, false, EnableCap.CullFace);
        Write(true);
    }

    public void Write(bool on)
    {
        if (_write != on)
        {
            _write = on;
            gl.DepthMask(on);
        }
    }

    private void Set(ref bool? now, bool on, EnableCap what)
    {
        if (now == on)
        {
            return;
        }

        now = on;
        if (on)
        {
            gl.Enable(what);
        }
        else
        {
            gl.Disable(what);
        }
    }
}
